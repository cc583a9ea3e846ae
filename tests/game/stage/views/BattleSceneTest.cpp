#include "game/stage/views/BattleScene.h"

#include "core/TestCore.h"
#include "game/lord/LordMessages.h"

#include <gtest/gtest.h>

TEST(BattleScene, KnowsThePlayersSideAndHurriesOnlyWhileItLasts) {
    TestCore core;
    Scope others;
    int level = 14, side = 0;
    gQuestions->answer<LordUid>(others, [](const auto&) { return "77"; });
    gQuestions->answer<LordLevel>(others, [&](const auto&) { return level; });
    gQuestions->answer<IsBattleFast>(others, [](const auto&) { return true; });
    gQuestions->obey<EnterBattleStage>(others, [&](const EnterBattleStage& stage) { side = stage.selfPos; });

    core.enter<BattleScene>(BattleStart{.lord = Data::map({{"1", Data::map({{"uid", 77}})}})});
    EXPECT_EQ(side, 1);
    EXPECT_EQ(core.engine.playSpeed(), 1);

    level = 15;
    core.enter<BattleScene>(BattleStart{.lord = Data::map({{"2", Data::map({{"uid", 77}})}})});
    EXPECT_EQ(side, 2);
    EXPECT_EQ(core.engine.playSpeed(), 2);
    core.enter(SceneId::CityScene);
    EXPECT_EQ(core.engine.playSpeed(), 1);
}
