#pragma once

#include "base/Clock.h"
#include "engine/network/Network.h"
#include "localserver/TestServer.h"

#include <gtest/gtest.h>

#include <string>

/// A network and a server that meet under the test's clock.
struct Online {
    ManualClock clock;
    TestServer server{clock};
    Network network{clock};

    std::string address(const std::string& action) const {
        return server.address() + "proxy.php?method=" + action;
    }

    /// Frames of 1/30 s. Before each and at the end, everything under way on the connections arrives.
    void pass(double seconds) {
        for (int frame = 0; frame < seconds * 30 - 1e-6; ++frame) {
            settle();
            network.deliver();
            clock.pass(1.0 / 30);
        }
        settle();
    }

    void settle() { server.settle(network); }
};
