/*
 * Starts the game on a desktop: reads the command line, sets up the devices and runs frames until
 * the game is closed. The devices, store and network are built once in run and handed to each Game
 * through Machine, so they outlive a restart. The frame loop ends on closing or on a wish to
 * restart, and only the latter leads to a new Game. With --picture, a single Game runs until its
 * screen is saved, and the exit code tells whether that worked. Bad arguments end the program with
 * 2, an exception from run with 1.
 */
#include "base/Clock.h"
#include "base/Files.h"
#include "base/Log.h"
#include "base/LogFile.h"
#include "base/Text.h"
#include "core/Channel.h"
#include "core/LorwickConfig.h"
#include "engine/device/DesktopPhone.h"
#include "engine/device/LocalStore.h"
#include "engine/device/ProgramFolder.h"
#include "engine/device/SoundDevice.h"
#include "engine/device/Window.h"
#include "engine/drawing/Snapshot.h"
#include "engine/network/Network.h"
#include "game/Game.h"
#include "game/login/GuestAccount.h"
#include "game/platform/PlayedServices.h"
#include "ui/scenes/SceneMgr.h"

#include <algorithm>
#include <chrono>
#include <cstdio>
#include <cstdlib>
#include <exception>
#include <optional>
#include <stdexcept>
#include <thread>

namespace {

struct Arguments {
    std::string server, sideServer;
    std::string picture;  ///< save the first screen here and end
    std::string folder;   ///< for all that the game writes
    std::string account;  ///< a guest signs in as this one
    std::string edition = EDITION;
    bool isDeveloper = false;
    int width = 1136;
    int height = 640;
};

// An empty result means that the arguments can't be used, and main then prints the usage. If an
// option is given twice, the last one wins.
std::optional<Arguments> read(int argc, char** argv) {
    Arguments arguments;
    for (int i = 1; i < argc; ++i) {
        const std::string name = argv[i];
        // The one option without a value, so it must be handled before the next argument is taken
        // as one.
        if (name == "--developer") {
            arguments.isDeveloper = true;
            continue;
        }
        // The last argument is an option whose value is missing.
        if (++i == argc) return {};
        const std::string value = argv[i];
        if (name == "--folder") {
            arguments.folder = value;
        } else if (name == "--server") {
            arguments.server = value;
        } else if (name == "--side-server") {
            arguments.sideServer = value;
        } else if (name == "--account") {
            arguments.account = value;
        } else if (name == "--edition") {
            arguments.edition = value;
        } else if (name == "--picture") {
            arguments.picture = value;
        } else if (name != "--size" ||
                   std::sscanf(value.c_str(), "%dx%d", &arguments.width, &arguments.height) != 2 ||
                   std::min(arguments.width, arguments.height) < 1) {
            // Reached by an unknown option and by a bad size. "1024x768" fills both numbers and
            // passes; "1024" fills only one, and "0x768" fails because the smaller side is below
            // 1.
            return {};
        }
    }
    return arguments;
}

// Asked only if no --folder is given. A variable that is set but empty counts as missing. With
// XDG_DATA_HOME at /data the result is /data/lorwick.
std::string writableFolder() {
    if (const char* data = std::getenv("XDG_DATA_HOME"); data && *data) return std::string(data) + "/lorwick";
    if (const char* home = std::getenv("HOME"); home && *home)
        return std::string(home) + "/.local/share/lorwick";
    throw std::runtime_error("neither HOME nor XDG_DATA_HOME tells where to keep it");
}

/// A desktop in the place of the phone that an edition is made for.
class PlayedPhone final : public DesktopPhone {
public:
    // The edition decides which system the game believes it runs on: "local" means windows, and
    // any name other than that and the iOS one means android.
    PlayedPhone(LocalStore& store, const std::string& edition)
        : DesktopPhone(store),
          system_(edition == "local"                     ? "windows"
                  : edition == ChannelType::PLATFORM_IOS ? "ios"
                                                         : "android") {}

    std::string system() const override { return system_; }
    std::optional<Data> call(const PhoneCall& call) override {
        // A call that playService takes is answered with empty Data, which is still an answer and
        // differs from an empty optional. The rest goes to the desktop phone.
        return playService(*this, call) ? std::optional(Data()) : DesktopPhone::call(call);
    }

private:
    const std::string system_;
};

/// Of mere warnings only those about his machine do. The others tell developers of missing art and the like.
bool mattersToPlayer(const log::Line& line) {
    return line.level == log::Level::Error ||
           (line.level == log::Level::Warning && line.place.starts_with("engine/device/"));
}

/// At the engine's pace; a frame that took longer is followed by the next one at once.
void play(Game& game, const Clock& clock) {
    using namespace std::chrono;
    constexpr auto interval = duration_cast<steady_clock::duration>(duration<float>(Engine::frameInterval));
    double last = clock.steady();
    for (auto next = steady_clock::now(); !game.isClosed() && !game.wantsRestart();
         std::this_thread::sleep_until(next)) {
        // The game gets the time that has really passed, so its speed doesn't depend on the frame
        // rate.
        const double now = clock.steady();
        game.frame(static_cast<float>(now - last));
        last = now;
        // Time lost is not made up. At an interval of 20 ms, a frame that ends after 5 ms leaves
        // next at 20, and the loop sleeps. One that ends after 50 ms moves next to 50, not 20, so
        // no burst of short frames follows.
        next = std::max(next + interval, steady_clock::now());
    }
}

/// That of the login. A start that doesn't get there fails, and the picture shows where it has come to.
/// Pictures come a few frames after the screen that shows them.
int saveFirstScreen(Game& game, const std::string& file) {
    constexpr int longestStart = 900, framesToSettle = 30;
    const auto pass = [&game] {
        game.frame(Engine::frameInterval);
        // The game is told a fixed step, but real time must pass as well for anything that waits
        // on the network.
        std::this_thread::sleep_for(std::chrono::duration<float>(Engine::frameInterval));
    };
    // The scene manager may not exist yet during the first frames, hence the check for null.
    const auto hasStarted = [] { return gSceneMgr && gSceneMgr->hasScene(); };
    for (int i = 0; i < longestStart && !hasStarted(); ++i) pass();
    // These frames run even if the start was given up, so that a picture of that state can be
    // taken too.
    for (int i = 0; i < framesToSettle; ++i) pass();

    const Scope scope;
    // Empty until the callback has answered. The loop below tests for an answer, not for success,
    // so a failed save ends it as well.
    std::optional<bool> saved;
    saveScreen(scope, file, [&](bool done) { saved = done; });
    while (!saved) game.frame(Engine::frameInterval);
    std::printf(*saved ? "%s\n" : "%s could not be written.\n", file.c_str());
    if (!hasStarted()) std::puts("The game did not come to its first screen.");
    return *saved && hasStarted() ? 0 : 1;
}

int run(const Arguments& arguments) {
    const std::string folder = arguments.folder.empty() ? writableFolder() : arguments.folder;
    // Opened before anything else is set up, so that messages from the steps below can reach the
    // file.
    if (ENABLE_LOG) log::openFile(folder);
    if (!arguments.isDeveloper) filterConsole(mattersToPlayer);

    // Done before the store and the game begin to use the folder.
    files::removeUnfinished(folder);

    SystemClock clock;
    Window window("Lorwick", arguments.width, arguments.height);
    LocalStore store(folder + "/store.db");
    // Written at each start, even without --account, so that an account named last time doesn't
    // stay in force.
    store.set(guestAccountKey, arguments.account);
    PlayedPhone phone(store, arguments.edition);
    const auto sound = openSoundDevice();
    Network network(clock);
    // Everything in it is declared before any Game, and so is destroyed after it.
    Machine machine{window, *sound, phone, store, clock, network};

    const GameOptions options{.assets = besideProgram("assets"),
                              .writableFolder = folder,
                              .edition = arguments.edition,
                              .server = arguments.server,
                              .sideServer = arguments.sideServer,
                              .developerTools = arguments.isDeveloper};
    if (!arguments.picture.empty()) {
        Game game(machine, options);
        return saveFirstScreen(game, arguments.picture);
    }
    for (bool closed = false; !closed;) {
        Game game(machine, options);
        play(game, clock);
        // Read while this Game still exists. If it only wants a restart, closed stays false and
        // the next pass builds a new one with the same options and devices.
        closed = game.isClosed();
    }
    return 0;
}

}  // namespace

int main(int argc, char** argv) {
    const auto arguments = read(argc, argv);
    if (!arguments) {
        std::fputs(
            "lorwick --server ADDRESS [--side-server HOST:PORT] [--size 1024x768] [--picture FILE]\n"
            "        [--folder FOLDER] [--account NAME] [--edition NAME] [--developer]\n",
            stderr);
        return 2;
    }
    try {
        return run(*arguments);
    } catch (const std::exception& failure) {
        log::raw(log::Target::Both, text::of("The game ends: ", failure.what()));
        return 1;
    }
}
