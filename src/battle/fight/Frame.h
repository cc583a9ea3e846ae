#pragma once

#include "battle/BattleEvents.h"

namespace battle {

struct Fight;

/// Runs the timer and, in every third frame, the state step: it ends the battle, or else removes the dead
/// teams, lets the fighting ones strike and the free ones decide.
void runFrame(Fight& fight);

UIInfo uiInfoOf(const Fight& fight);

}  // namespace battle
