#include "base/Clock.h"
#include "base/Log.h"
#include "base/LogFile.h"
#include "localserver/KeptWorld.h"
#include "localserver/LocalServer.h"
#include "localserver/login/Accounts.h"

#include <csignal>
#include <cstdio>
#include <exception>

namespace {

using namespace localserver;

/// The most that a kill can lose.
constexpr timespec saveInterval{.tv_sec = 3};

void serve(const std::string& assets, const std::string& folder) {
    sigset_t ending;
    sigemptyset(&ending);
    for (const int signal : {SIGINT, SIGTERM, SIGHUP}) sigaddset(&ending, signal);
    pthread_sigmask(SIG_BLOCK, &ending, nullptr);  // before any other thread begins

    log::openFile(folder);
    filterConsole([](const log::Line& line) { return line.level != log::Level::Info; });
    const SystemClock clock;
    LocalServer server(clock, assets);
    KeptWorld kept(folder + "/world.json");
    server.with([&](World& world) {
        kept.load(world, clock.now());
        setUnknownAccounts(world, clock.now(), UnknownAccounts::HaveNoLord);
    });
    std::printf("%s\n127.0.0.1:%d\n", server.address().c_str(), server.ports().side);
    std::fflush(stdout);

    for (bool ends = false; !ends;) {
        ends = sigtimedwait(&ending, nullptr, &saveInterval) > 0;
        if (ends) server.goAway();  // the world notes who was there
        server.with([&](World& world) {
            ends ? kept.save(world, clock.now()) : kept.saveIfPlayed(world, clock.now());
        });
    }
}

}  // namespace

/// Prints the address of its HTTP side and the one of its side connections, each on a line, and serves until
/// it is told to end. Its world and its log lie in the folder.
int main(int argc, char** argv) {
    if (argc < 2 || argc > 3 || argv[1][0] == '-') {
        std::fputs("lorwick-server FOLDER [ASSETS]\n", stderr);
        return 2;
    }
    try {
        serve(argc > 2 ? argv[2] : "assets", argv[1]);
    } catch (const std::exception& failure) {
        log::error("The local game server ends: ", failure.what());
        return 1;
    }
}
