/*
 * Checks that double speed, once asked for, needs level 15 and ends with the battle scene: level
 * 14 gives 1, level 15 gives 2, and going on to the city gives 1 again.
 */
#include "game/stage/UserBattleMgr.h"
#include "game/stage/views/BattleScene.h"

#include "core/TestCore.h"
#include "game/lord/LordMessages.h"

#include <gtest/gtest.h>

TEST(BattleScene, HurriesFromLevel15AndOnlyWhileItLasts) {
    TestCore core;
    Scope others;
    int level = 14;
    gQuestions->obey<EnterBattleStage>(others, [](const auto&) {});  // there is no battle to show
    gQuestions->answer<LordLevel>(others, [&](const auto&) { return level; });
    gBattleMgr->setSpeed(true);

    core.enter<BattleScene>(EnterBattleStage{});
    EXPECT_EQ(core.engine.playSpeed(), 1);

    level = 15;
    core.enter<BattleScene>(EnterBattleStage{});
    EXPECT_EQ(core.engine.playSpeed(), 2);
    core.enter(SceneId::CityScene);
    EXPECT_EQ(core.engine.playSpeed(), 1);
}
