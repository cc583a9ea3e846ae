#pragma once

#include "core/Services.h"

#include <cstdint>
#include <set>
#include <string>

/// What the network counts over all logins of one run: the servers tell messages apart by it.
struct NetworkRun {
    int requests = 0;
    std::uint32_t gateSerial = 1;  ///< of the next message to the gate
    std::set<std::string> reportedErrors;
};

inline constexpr Service<NetworkRun> gNetworkRun;
