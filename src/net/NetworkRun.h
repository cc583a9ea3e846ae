#pragma once

#include "core/Services.h"

#include <cstdint>
#include <set>
#include <string>

/// Network counters that outlive a session; the servers tell messages apart by them.
struct NetworkRun {
    int requests = 0;
    std::uint32_t gateSerial = 1;  ///< the serial number of the next message to the gate
    std::set<std::string> reportedErrors;
};

inline constexpr Service<NetworkRun> gNetworkRun;
