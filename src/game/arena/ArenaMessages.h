#pragma once

#include "ui/scenes/SceneMessages.h"

#include <optional>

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
