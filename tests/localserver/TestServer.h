#pragma once

#include "engine/network/Network.h"
#include "localserver/LocalServer.h"

#include <stdexcept>

/// The game server of a test. It moves only in `settle`, so that threads decide nothing: whatever a test
/// tells it before then holds for the requests that are under way.
class TestServer : public localserver::LocalServer {
public:
    explicit TestServer(const Clock& clock) : LocalServer(clock, "assets", Pace::InSteps) {}

    /// Returns when nothing moves between the client and the server any more.
    void settle(Network& network) {
        constexpr int mostRounds = 100'000;  // no time: how long a round takes is up to the machine
        for (int round = 0; round < mostRounds; ++round) {
            const bool isClientQuiet =
                network.isQuiet();  // both are always asked, since asking moves them on
            if (isQuiet() && isClientQuiet) return;
        }
        throw std::runtime_error("client and server don't come to rest");
    }
};
