#pragma once

#include <optional>

/// Opens the arena of all servers, when it is open to the player.
struct OpenCrossArenaView {};
/// With its ranks.
struct OpenCrossArenaRank {};
struct OpenCrossArenaShop {};
/// Each asks the server first.
struct OpenArenaShop {
    bool overArena = true;         ///< opens the arena behind it
    std::optional<int> tab_index;  ///< the page
};

/// Other players have admired him; in the arena of all servers, or in that of his own.
struct WasAdmired {
    bool allServers = false;
    using Answer = bool;
};
