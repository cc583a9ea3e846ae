/*
 * Follows main task MQ_30 from its row through the dungeon and a whole battle until its title says
 * Claim. Screens that take an unknown time are polled, with at most 100 tries of 0.3 seconds.
 */
#include "battle/BattleBase.h"
#include "game/stage/UserBattleMgr.h"
#include "game/task/TestTasks.h"

#include <gtest/gtest.h>

TEST(StageTask, ItsRowLeadsToTheStageAndChangesAfterTheBattle) {
    TestTasks game(R"({"main": "MQ_30", "states": {"MQ_30": 2}})");
    const auto waitFor = [&](const char* name) {
        for (int tries = 0; tries < 100 && !game.has(name); ++tries) game.pass(0.3s);
        game.pass(1s);
    };
    game.choose("MQ_30");
    waitFor("BR1_1");
    for (const char* button : {"BR1_1", "btnBattle", "btnChallenge"}) game.choose(button);
    // A btn1 that comes up on the way is pressed, as it would hold up the start. The assertion
    // below then ends the test before a missing battle is used.
    for (int tries = 0; tries < 100 && !gBattleMgr->runningBattle(); ++tries)
        game.has("btn1") ? game.choose("btn1") : game.pass(0.3s);
    ASSERT_TRUE(gBattleMgr->runningBattle());
    game.pass(3s);
    gBattleMgr->runningBattle()->autoBattle();
    gBattleMgr->runningBattle()->runToEnd();
    waitFor("btnConfirm");
    game.pass(2s);
    EXPECT_EQ(gTaskMgr->getNowMQTask()->state, TaskState::Accept);

    game.tap("btnConfirm");
    game.pass(5s);
    game.scene().closeAllViewEx();
    game.pass(0.1s);
    EXPECT_EQ(game.text("MQ_30.taskTitle"), "Open Road (Claim)");
}
