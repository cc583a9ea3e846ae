/*
 * Plays the talks with Camelot's persons as a player would: showNPCDlg() opens the page, choose()
 * picks a task, an answer or the entrance, and the checks read the page, the events and the
 * requests at the local server. A talk leads from the greeting with its tasks through the lines to
 * the rewards, and its last answer accepts the task. The entrance leads to the place that the
 * person keeps, once the lord's level allows it. The last test covers three older talks with one
 * shared page.
 */
#include "core/Edition.h"
#include "core/messages/PlotEvents.h"
#include "game/arena/ArenaMgr.h"
#include "game/arena/ArenaViewMessages.h"
#include "game/campaign/CampaignMessages.h"
#include "game/guide/GuideTaskMessages.h"
#include "game/hero/NpcTable.h"
#include "game/lord/UserLordMgr.h"
#include "game/platform/PlatformMessages.h"
#include "game/task/TaskLogicControler.h"
#include "game/task/TestTasks.h"

#include <gtest/gtest.h>

TEST(CamelotDlgView, LeadsFromTheGreetingThroughTheLinesToTheRewards) {
    TestTasks game;
    game.obey<ClickMainTaskAcceptDialog, ClickMainTaskCompleteDialog, ClickMainTaskDialog>();
    // These notes go into the same text as the clicks, so the order between views and clicks can
    // be checked in one comparison.
    gEvent->addTaskListener<EnterView>(game.scope, [&](const EnterView&) { game.note("enter"); });
    gEvent->addTaskListener<ExitView>(game.scope, [&](const ExitView&) { game.note("exit"); });
    showNPCDlg("10001");
    game.pass(0.1s);
    // The names given to control() go by position: btn_task_1 is the first task in the list and,
    // once a task is chosen, the box around the answer.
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
    // Choosing a task and reading its lines sends nothing, so leaving early needs no undoing at
    // the server.
    EXPECT_TRUE(game.server.received("TaskAction.acceptTask").empty()) << "closed before the last answer";
}

TEST(CamelotDlgView, TheLastPageAcceptsATaskAndCloses) {
    // The person has nothing to say about MQ_220, so BQ_30 stands alone and gets the light that
    // MQ_210 had in the test before.
    TestTasks game(R"({"main": "MQ_220"})");
    showNPCDlg("10001");
    game.pass(0.1s);
    EXPECT_TRUE(game.has("frame.BQ_30.taskLight")) << "no main task is listed";
    game.choose("frame.BQ_30");
    game.answerAll();
    EXPECT_EQ(gTaskMgr->find("BQ_30")->state, TaskState::Accept);
    EXPECT_FALSE(game.scene().getView<NpcDialogPage>());
    EXPECT_FALSE(game.scene().getViewEx<DungeonMap>()) << "it is no stage that the task asks for";
}

TEST(CamelotDlgView, APersonLeadsToThePlaceThatHeKeeps) {
    TestTasks game;
    // One level below the limit, so that the refusal and, at 10, the opening are seen right at the
    // border.
    gLordMgr->setLordLv(9);
    showNPCDlg("10008");
    game.pass(0.1s);
    game.choose("btnEntrance");
    EXPECT_EQ(game.text("prompt"), "Opens at lord level 10");
    gLordMgr->setLordLv(10);
    game.choose("btnEntrance");
    EXPECT_FALSE(game.scene().getView<NpcDialogPage>());
    EXPECT_EQ(game.server.received("BuildingAction.forgingView").size(), 1u);

    gEdition->IS_SMALL_PKG = true;
    game.pass(1s);
    showNPCDlg("10008");
    game.pass(0.1s);
    EXPECT_TRUE(game.has("background")) << "in place of the town, whose pictures are missing";
    game.choose("btnEntrance");
    EXPECT_TRUE(game.scene().getView<BigPackageMain>());
    // Still the one request from before: in the small package the entrance leads to the offer of
    // the full one and doesn't ask the server.
    EXPECT_EQ(game.server.received("BuildingAction.forgingView").size(), 1u);

    game.restart();
    game.login();
    npcs.overlay("10014", {.castle = 1, .funtion = "INTENSIFY"});
    showNPCDlg("10014");
    game.pass(3s);
    EXPECT_TRUE(game.has("btnCrossArena"));
    expectSoundScreen(game);
    game.choose("btnEntrance");
    EXPECT_TRUE(gArenaMgr->getView<ArenaMain>());
}

TEST(CamelotDlgView, TheOlderTalksTakeOneAnswerAndClose) {
    TestTasks game;
    int answers = 0;
    // One page serves the three talks, and each uses another part of it: the answer html, the task
    // MQ_7 or the content. Both callbacks raise the same counter, so 3 at the end is one answer
    // for each talk.
    const NpcDialogPage page{.npcId = "10002",
                             .img = "npc_bust_10002",
                             .content = Finished{"Well?"},
                             .tasks = {{.id = "MQ_7", .title = Finished{"A task"}}},
                             .onChosen = [&](const NpcTask&) { ++answers; },
                             .task = Finished{"Yes."},
                             .onAnswered = [&] { ++answers; }};
    const struct {
        ViewArguments talk;
        const char* answer;
    } cases[] = {
        {CamelotRecieveTask{page}, "html"}, {CamelotTask{page}, "MQ_7"}, {CamelotTalk{page}, "content"}};
    for (const auto& [talk, answer] : cases) {
        game.scene().openView(talk);
        game.pass(0.1s);
        game.choose("frame." + std::string(answer));
        // The content is gone after a single choice, so the view has closed without a further
        // page.
        EXPECT_FALSE(game.has("frame.content")) << talk.name();
    }
    EXPECT_EQ(answers, 3);
}
