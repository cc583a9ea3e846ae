#include "battle/teams/BattleWall.h"

#include "battle/BattleInputs.h"

namespace battle {

BattleWall::BattleWall(Fight& fight, const WallOrder& order)
    : TeamBase(fight, TeamKind::Wall, false), hp_(order.hp), maxHp_(order.hp) {
    // It covers the middle rank only, and is reached like a full team.
    shape_ = Shape::of(Shape::allRanks, direction_);
    shape_.occupied = {false, true, false};
}

void BattleWall::teamHurt(Damage damage, TargetKind) {
    hp_ -= damage.amount;
    if (hp_ <= 0) removeTag = true;
    tell(event::WallHurt{damage.amount, hp_, maxHp_});
}

}  // namespace battle
