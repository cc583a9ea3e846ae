#pragma once

#include "battle/teams/TeamBase.h"

namespace battle {

struct WallOrder;

/// An obstacle on the player's side. Strikes and skills wear it down; heals, buffs and bonuses pass it by.
class BattleWall : public TeamBase {
public:
    BattleWall(Fight& fight, const WallOrder& order);

    void teamHurt(Damage damage, TargetKind kind) override;
    double hp() const { return hp_; }
    double maxHp() const { return maxHp_; }

private:
    double hp_;
    const double maxHp_;
};

}  // namespace battle
