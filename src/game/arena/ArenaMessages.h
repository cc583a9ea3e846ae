#pragma once

#include "ui/scenes/SceneMessages.h"

/// Whether the player may still admire somebody today, in the arena of all servers or in that of his own.
struct WasAdmired {
    bool allServers = false;
    using Answer = bool;
};
/// An event of `gEvent`: he has admired somebody, or a new day lets him do so again.
struct ArenaAdmired {};
