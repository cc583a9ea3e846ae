#include "base/Clock.h"
#include "localserver/LocalServer.h"

#include <csignal>
#include <cstdio>

/// Prints the address of its HTTP side and the one of its side connections, each on a line, and serves until
/// it is told to end.
int main(int argc, char** argv) {
    sigset_t ending;
    sigemptyset(&ending);
    sigaddset(&ending, SIGINT);
    sigaddset(&ending, SIGTERM);
    sigaddset(&ending, SIGHUP);
    pthread_sigmask(SIG_BLOCK, &ending, nullptr);  // before the server's thread begins

    const SystemClock clock;
    const localserver::LocalServer server(clock, argc > 1 ? argv[1] : "assets");
    std::printf("%s\n127.0.0.1:%d\n", server.address().c_str(), server.ports().side);
    std::fflush(stdout);

    int signal = 0;
    sigwait(&ending, &signal);
}
