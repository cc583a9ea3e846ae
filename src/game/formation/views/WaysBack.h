#pragma once

#include "core/LorwickConfig.h"

#include <functional>

// What opens after a battle that began on the pre-battle screen. Call these before the battle: they remember
// how the player has come to it.

namespace formation {

/// The screens from which an item's source led to the stage, else the campaign's map.
std::function<void()> wayBackFromStage(DUNGEON_TYPE type);
/// The guild's boss, with a pop-up that shows what the battle has brought.
std::function<void()> wayBackFromBoss();

}  // namespace formation
