/*
 * Shows a wall whose rising animation stays after it has played, with a bar of hit points above
 * it.
 */
#include "game/stage/views/field/BattleWallView.h"

#include "engine/widgets/Bar.h"
#include "ui/effects/AnimationManager.h"

BattleWallView::BattleWallView() {
    add(gAnimation->getPlayAnimationOnce("Lord_SK8_skill_hit", {.remove = false})).setPosition({-30, 30});
    blood_ = &make<Bar>("redProgress2.png");
    blood_->setName("blood");
    blood_->setPosition({0, 100});
    setScale(0.75f);
}

void BattleWallView::updateHp(double hp, double maxHp) {
    // Without a maximum the bar is empty, which avoids dividing by zero.
    blood_->setShare(maxHp > 0 ? float(hp / maxHp) : 0);
}
