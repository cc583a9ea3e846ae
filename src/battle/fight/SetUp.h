#pragma once

#include "battle/BattleInputs.h"

namespace battle {

struct Fight;

bool isArenaType(std::optional<BATTLE_TYPE> type);

/// Makes the teams of both camps and puts them on their start cells.
void enterBattle(Fight& fight);

/// Both answer 0 when the order can't be carried out.
TeamNo placeWall(Fight& fight, const WallOrder& order);
TeamNo placeMonster(Fight& fight, const MonsterOrder& order);

}  // namespace battle
