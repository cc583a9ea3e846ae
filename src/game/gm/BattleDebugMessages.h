#pragma once

#include <string>
#include <vector>

/// Opens `DebugMainView`, which runs batches of test battles.
struct BattleTestConsole {};

/// Opens `BattleDebugView` over a battle that begins while the switch "open" is on. It acts on the screen
/// through the orders of `BattleScreenMessages.h`.
struct BattleDebugOverlay {
    std::vector<std::string> heroIds;  ///< of the player's teams
};
