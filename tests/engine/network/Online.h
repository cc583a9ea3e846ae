#pragma once

#include "base/Clock.h"
#include "engine/network/Network.h"
#include "engine/network/Quiet.h"
#include "localserver/LocalServer.h"

#include <gtest/gtest.h>

#include <chrono>

/// A network and a server that meet under the test's clock.
struct Online {
    ManualClock clock;
    localserver::LocalServer server{clock, "assets"};
    Network network{clock};

    std::string address(const std::string& action) const {
        return server.address() + "proxy.php?method=" + action;
    }

    /// Frames of 1/30 s. Before each, everything under way on the connections arrives.
    void pass(double seconds) {
        for (int frame = 0; frame < seconds * 30 - 1e-6; ++frame) {
            settle();
            network.deliver();
            clock.pass(1.0 / 30);
        }
    }

    void settle() {
        const auto patience = std::chrono::steady_clock::now() + std::chrono::seconds(10);
        while (!areQuiet(network, server))
            if (std::chrono::steady_clock::now() > patience) FAIL() << "the connections don't come to rest";
    }
};
