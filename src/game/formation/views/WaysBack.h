#pragma once

#include "base/Data.h"

// Where the player finds himself after a battle that began on the pre-battle screen. Each is called when the
// server has accepted the battle, and acts once, when the present scene is next entered.

namespace formation {

/// To the campaign's map, or to the screens from which an item's source led to the stage.
void comeBackFromStage();
/// To the guild's boss, with a pop-up that shows the rewards: counts by their codes.
void comeBackFromBoss(Data rewards);

}  // namespace formation
