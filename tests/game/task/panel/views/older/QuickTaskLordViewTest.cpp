/*
 * Runs the quick task panel on a TestTasks game whose main and growth tasks are given as JSON. One
 * main task row is followed through a refusal with a prompt, a lead to the dungeon map once its
 * state is Accept, and a lock after the lord's level is set to 6. The panel stays open meanwhile,
 * so the steps build on each other.
 */
#include "game/campaign/CampaignMessages.h"
#include "game/hud/OlderHudMessages.h"
#include "game/lord/UserLordMgr.h"
#include "game/task/TaskScreenMessages.h"
#include "game/task/TestTasks.h"

#include <gtest/gtest.h>

TEST(QuickTaskLordView, ShowsTheTasksInItsOwnOrderAndLeadsItsOwnWays) {
    TestTasks game(R"({"main": "MQ_220", "growth": {"first": "GD_141", "second": "GD_70"}})");
    game.scene().openView(QuickTaskLord{})->setName("panel");
    game.pass(1s);
    EXPECT_EQ(game.rows("panel.taskList"), "MQ_220 GD_70 BQ_30 ");
    EXPECT_EQ(game.control("task_main_rend"), &game.part("panel.MQ_220"));
    game.obey<ShowTaskQuickGuide>();
    game.tap("panel.btnClose");
    EXPECT_EQ(game.heard(), "ShowTaskQuickGuide");

    game.choose("panel.MQ_220");
    EXPECT_EQ(game.text("prompt"), "Camelot is closed.");
    EXPECT_EQ(gTaskMgr->guideLine.quickTaskGuideInfo.value_or(GuideLine::Lead{}).id, "MQ_220");

    gTaskMgr->setStateByInfo("MQ_220", Data::map({{"fn", int(TaskState::Accept)}}));
    game.choose("panel.MQ_220");
    EXPECT_TRUE(game.scene().getViewEx<DungeonMap>());
    game.scene().closeAllViewEx();

    gLordMgr->setLordLv(6);
    // The rows are read right after this message with no time passed, so the panel has to react to
    // it at once.
    gEvent->dispatchTaskEvent(LORD_LVUP{});
    EXPECT_EQ(game.rows("panel.taskList"), "MQ_220 BQ_30 ");
    EXPECT_EQ(game.text("panel.MQ_220.taskTitle"), "The Bridge (Not open yet)");
    EXPECT_FALSE(game.part("panel.MQ_220").isTouchable());
}
