#include "core/messages/PlotEvents.h"
#include "game/campaign/CampaignMessages.h"
#include "game/guide/GuideTaskMessages.h"
#include "game/task/TaskLogicControler.h"
#include "game/task/TestTasks.h"

#include <gtest/gtest.h>

TEST(CamelotDlgView, LeadsFromTheGreetingThroughTheLinesToTheRewards) {
    TestTasks game;
    game.obey<ClickMainTaskAcceptDialog, ClickMainTaskCompleteDialog, ClickMainTaskDialog>();
    gEvent->addTaskListener<EnterView>(game.scope, [&](const EnterView&) { game.note("enter"); });
    gEvent->addTaskListener<ExitView>(game.scope, [&](const ExitView&) { game.note("exit"); });
    showNPCDlg("10001");
    game.pass(0.1s);
    EXPECT_EQ(game.control("btn_task_1"), &game.part("frame.MQ_210"));
    EXPECT_EQ(game.control("btn_task_2"), &game.part("frame.BQ_30"));
    EXPECT_TRUE(game.has("frame.MQ_210.taskLight") && !game.has("frame.BQ_30.taskLight"));
    expectSoundScreen(game);

    game.choose("frame.MQ_210");
    EXPECT_EQ(game.control("btn_task_1"), game.part("html").parent());
    EXPECT_FALSE(game.has("rewardTitle"));
    game.choose("html");
    EXPECT_EQ(game.text("reward_exp.value") + ' ' + game.text("reward_W.value") + ' ' +
                  game.text("reward_SPD2.value"),
              "30 3000 3");
    expectSoundScreen(game);
    game.choose("frame.btnClose");
    EXPECT_EQ(game.heard(), "enter ClickMainTaskAcceptDialog enter ClickMainTaskDialog enter exit");
    EXPECT_TRUE(game.server.received("TaskAction.acceptTask").empty()) << "closed before the last answer";
}

TEST(CamelotDlgView, AnyLastPageOpensTheMapForAStageTaskOnOffer) {
    TestTasks game(R"({"main": "MQ_220"})");
    showNPCDlg("10001");
    game.pass(0.1s);
    EXPECT_TRUE(game.has("frame.BQ_30.taskLight")) << "no main task is listed";
    game.choose("frame.BQ_30");
    game.answerAll();
    EXPECT_EQ(gTaskMgr->find("BQ_30")->state, TaskState::Accept);
    EXPECT_FALSE(game.scene().getView<NpcDialogPage>());
    EXPECT_TRUE(game.scene().getViewEx<DungeonMap>());
}
