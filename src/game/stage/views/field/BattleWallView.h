#pragma once

#include "game/stage/views/field/BattleTeamBase.h"

class Bar;

/// A wall that rises from the ground, with its hit points.
class BattleWallView : public BattleTeamBase {
public:
    BattleWallView();
    void updateHp(double hp, double maxHp);

private:
    Bar* blood_;
};
