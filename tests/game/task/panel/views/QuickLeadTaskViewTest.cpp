/*
 * Plays the quick task panel of the city and the world: which rows it shows, where a tap on a row
 * leads, and when the panel is drawn anew. A test picks a point of the task chains through
 * TestTasks, taps rows, and reads the rows, the open views or the requests. Where the target of a
 * tap lies outside the panel, the test answers the question itself and notes the call, so that
 * heard() shows the way that was taken. Much of the timing matters, because a row ignores a second
 * tap for about a second and rewards wait for other dialogs.
 */
#include "engine/nodes/Touches.h"
#include "game/camelot/CamelotMessages.h"
#include "game/campaign/CampaignMessages.h"
#include "game/hero/HeroMessages.h"
#include "game/hero/HeroMgr.h"
#include "game/hud/HudMessages.h"
#include "game/lord/LordMessages.h"
#include "game/lord/LordViewMessages.h"
#include "game/lord/UserLordMgr.h"
#include "game/lord/talent/TalentMessages.h"
#include "game/research/TechnologyMessages.h"
#include "game/task/TaskTables.h"
#include "game/task/TestTasks.h"
#include "game/world/WorldMessages.h"
#include "game/world/views/WorldScene.h"
#include "net/ProxyManager.h"
#include "ui/dialogs/QVPanelBase.h"

#include <gtest/gtest.h>

namespace {

// Hands the manager a state in the form of a server record, where "fn" carries it as a number.
void setState(const std::string& id, TaskState state) {
    gTaskMgr->setStateByInfo(id, Data::map({{"fn", int(state)}}));
}

// Replaces the scene directly, without the way that a player would take.
void goToWorld(TestGame& game) {
    gSceneMgr->replaceScene(std::make_unique<WorldScene>());
    game.pass(1s);
}

// False without an arrow. Otherwise the arrow must stand 5 to the right of the row at half its
// height, give or take less than 1: a row that ends at x 300 with its centre at y 200 wants it
// near (305, 200).
bool pointsAt(TestGame& game, const std::string& row) {
    return game.has("quickLead.taskArrow") &&
           length(game.part("quickLead.taskArrow").screenPosition() -
                  Vec2{game.box(row).right() + 5, game.box(row).centre().y}) < 1;
}

}  // namespace

TEST(QuickLeadPanel, ANewPlayerClaimsAcceptsBuildsAndHandsIn) {
    TestTasks game;
    EXPECT_EQ(game.rows(), "GD_141 MQ_210 BQ_30 ");
    EXPECT_EQ(game.text("GD_141.taskTitle") + game.text("GD_141.taskDescription"),
              "Building (Done)Level 2 wall (2/2)");
    EXPECT_TRUE(game.has("GD_141.taskGift") && game.has("MQ_210.taskLight") && !game.has("BQ_30.taskLight"));
    EXPECT_TRUE(pointsAt(game, "MQ_210"));
    expectSoundScreen(game);

    // The growth task is done from the start, so one tap claims it and the next one of its chain
    // takes the row.
    game.choose("GD_141");
    game.collect();
    EXPECT_EQ(game.rows(), "GD_90 MQ_210 BQ_30 ");

    // Accepting takes the row, then the frame of the task, then the person's pages. The hand-in
    // below goes the same way.
    game.choose("MQ_210");
    game.choose("frame.MQ_210");
    game.answerAll();
    EXPECT_EQ(gTaskMgr->getNowMQTask()->state, TaskState::Accept);
    EXPECT_FALSE(game.has("MQ_210.taskLight"));

    game.clock.pass(100);  // the queue is busy at first
    game.pass(2s);
    // Once accepted, the same row leads to the building instead of the dialogue.
    game.choose("MQ_210");
    game.press("upgrade");
    game.pass(0.5s);
    game.choose("btnUpgrade");
    // Lets the building time run out; the row turns to its finished look without a tap.
    game.clock.pass(100);
    game.pass(2s);
    EXPECT_EQ(dynamic_cast<Label&>(game.part("MQ_210.taskTitle")).options().color, QVColor::grassgreen);
    EXPECT_TRUE(game.has("MQ_210.taskGift") && pointsAt(game, "MQ_210"));

    game.choose("MQ_210");
    game.choose("frame.MQ_210");
    game.answerAll();
    game.collect();
    EXPECT_EQ(game.rows(), "GD_90 MQ_220 BQ_30 ");
    EXPECT_FALSE(game.has("quickLead.taskArrow"));
}

TEST(QuickLeadPanel, TheTutorialGetsTheMainRowAloneUntilItsLastTask) {
    TestTasks game(R"({"main": "MQ_151", "states": {}})");
    EXPECT_EQ(game.rows(), "MQ_151 ");
    ASSERT_TRUE(game.control("task_main_rend"));
    // The guide finds the row by this id, so the id must belong to the row on the screen and not
    // to an earlier one.
    EXPECT_EQ(game.control("task_main_rend")->parent(), &game.part("MQ_151"));
    game.choose("MQ_151");
    EXPECT_FALSE(game.scene().getView<NpcDialogPage>()) << "the guide has no dialogue";
    EXPECT_TRUE(pointsAt(game, "MQ_151")) << "no tap takes the arrow away yet";

    // Accepting builds the row anew, and the old control goes with it.
    gTaskMgr->requests.acceptTaskRequest("MQ_151");
    game.pass(0.2s);
    ASSERT_TRUE(game.control("task_main_rend")) << "offered again with the new row";
    gTaskMgr->requests.getTaskRewardRequest("MQ_151");
    game.collect();
    // Makes the panel look at the tasks again. The tutorial is over now, so the growth row joins
    // and the guide's control is gone.
    _GSN(CHECK_QUICK_LEAD_TASK_GUIDE{});
    game.pass(1s);
    EXPECT_EQ(game.rows(), "GD_141 MQ_160 ");
    EXPECT_FALSE(game.control("task_main_rend"));
}

TEST(QuickLeadPanel, EventsThatChangeNothingBuildNoRow) {
    TestTasks game;
    // The weak reference turns empty when the row is destroyed, which shows whether the panel has
    // built a new one even if both look alike.
    const Weak<Node> row = game.part("MQ_210");
    for (int i = 0; i < 100; ++i) gEvent->dispatchTaskEvent(BUILDING_LVUP{});
    // This leaves the task as it was, so the row has to survive. The change to Accept further down
    // has to replace it.
    setState("MQ_210", TaskState::Get);
    game.pass(0.1s);
    EXPECT_TRUE(row);
    setState("MQ_210", TaskState::Accept);
    game.pass(0.1s);
    EXPECT_FALSE(row);
}

TEST(QuickLeadPanel, TheQueueStripsStandBelowItAndSlideWithIt) {
    TestTasks game;
    // Waits for the next layout, then compares the first strip with the lower left corner of the
    // panel.
    const auto expectStripsBelow = [&] {
        game.pass(0.1s);
        EXPECT_EQ(game.part("queues").children().front()->screenPosition(), game.box("quickLead").origin());
    };
    EXPECT_EQ(game.box("quickLead").height, 180) << "three rows scroll";
    expectStripsBelow();
    // Removes the third row. With two rows the panel is as high as both together, so the strips
    // have to move up.
    gTaskMgr->openNextTask("BQ_30");
    EXPECT_EQ(game.box("quickLead").height, game.box("GD_141").height + game.box("MQ_210").height);
    expectStripsBelow();
    // Level 6 is below the 10 that the main task needs. The level is set first because the
    // listeners of the event read it.
    gLordMgr->setLordLv(6);
    gEvent->dispatchTaskEvent(LORD_LVUP{});
    EXPECT_EQ(game.rows(), "MQ_210 ") << "only a main task is shown while it is locked";
    EXPECT_EQ(game.text("MQ_210.taskDescription"), "Opens at lord level 10");
    expectStripsBelow();

    // The button hides the panel with its strips and brings them back to the same place, in the
    // city and then in the world.
    for (const bool isInWorld : {false, true}) {
        if (isInWorld) goToWorld(game);
        game.choose("TASK");
        EXPECT_FALSE(game.has("MQ_210") || game.has("queues"));
        game.choose("TASK");
        EXPECT_EQ(game.box("MQ_210").x, 70);
        expectStripsBelow();
    }
}

TEST(QuickLeadPanel, AnAutomaticRewardIsAskedForOnce) {
    TestTasks game(R"({"main": "MQ_240", "states": {"MQ_240": 2}})");
    // Set before the login, because the request goes out by itself as soon as the task is found
    // complete.
    game.server.upset("TaskAction.getTaskReward", {.refusal = "word_notAllowed"});
    game.comeBackTo([](Data& state) {
        state["lord"].set("lv", 11);
        state["maincity"]["building_list"]["45"].set("build_lv", 5);
    });
    game.pass(3s);
    EXPECT_EQ(game.handIns(), 1u) << "a refusal draws nothing anew";

    // Each message has the panel drawn again while a request may be under way. Three drawings must
    // add one request, from 1 to 2, and this one succeeds.
    for (int i = 0; i < 3; ++i) _GSN(CHECK_QUICK_LEAD_TASK_GUIDE{});
    game.collect();
    EXPECT_EQ(game.handIns(), 2u) << "however often the panel is drawn meanwhile";
    EXPECT_EQ(game.rows(), "GD_141 MQ_260 ");
}

TEST(QuickLeadPanel, ADragIsNoTapAndASecondTapWaitsASecond) {
    TestTasks game(R"({"growth": {"first": "GD_560"}})");
    game.hear<SHOW_LORDTALENTVIEW>();
    // A move of 40 sideways is a drag: the row loses its pressed look and leads nowhere.
    game.drag("GD_560", {40, 0});
    EXPECT_FALSE(game.has("GD_560.taskPressed"));
    EXPECT_EQ(game.heard(), "");
    // The view counts as closed again before the second tap, so what stops that tap is the waiting
    // time and not an open view.
    game.tap("GD_560");
    _GSN(REMOVE_LORDTALENTVIEW{});
    game.choose("GD_560");
    EXPECT_EQ(game.heard(), "SHOW_LORDTALENTVIEW");
    EXPECT_FALSE(game.has("quickLead.taskArrow"));
    // choose has waited 1.1 seconds, so this tap is taken again.
    game.tap("GD_560");
    EXPECT_EQ(game.heard(), "SHOW_LORDTALENTVIEW");
}

TEST(QuickLeadPanel, GrowthTasksLeadToTheirPlaces) {
    // A growth task's type and params, and the notes that a tap on it must leave, in the order of
    // the calls.
    struct Case {
        GrowthType type;
        Amounts<int> params;
        std::string expected;
    };
    // With B8 at 1 and num 3, the panel first asks for the buttons of B8 below level 1. That is
    // answered with false, so it goes on to a free place: "buttons of B8 below 1 place for B8".
    // With num 1 it goes straight to the arrow.
    const Case cases[] = {
        {GrowthType::Building, {{"B3", 9}, {"num", 1}}, "buttons of B3 below 9"},
        {GrowthType::Building, {{"B8", 1}, {"num", 1}}, "arrow at B8"},
        {GrowthType::Building, {{"B8", 1}, {"num", 3}}, "buttons of B8 below 1 place for B8"},
        {GrowthType::Building, {{"build", 9}, {"num", 3}}, "buttons of B1 below 9 place for B1"},
        {GrowthType::Building, {{"technology", 9}, {"num", 3}}, "arrow at B19"},
        {GrowthType::Soldier, {{"S12", 9}}, "buttons of B8 below 999 place for B8"},
        {GrowthType::Technology, {{"num", 1}, {"TCM1", 9}}, "institute TCM1"},
        {GrowthType::HeroStar, {{"hero", 5}, {"num", 9}}, ""},
    };
    TestTasks game(R"({"growth": {"first": "GD_560"}})");
    // Answers true for B3 alone. For any other building the panel has to try its next way.
    gQuestions->answer<LeadToBuilding>(game.scope, [&](const LeadToBuilding& way) {
        game.note(text::of(way.selects ? "buttons of " : "arrow at ", way.build_id, " below ", way.belowLv));
        return way.build_id == "B3";
    });
    gQuestions->obey<OpenBuildSelectView>(game.scope,
                                          [&](const auto& way) { game.note("arrow at " + way.building); });
    gQuestions->obey<LeadToFreePlace>(game.scope,
                                      [&](const auto& way) { game.note("place for " + way.build_id); });
    gNotificationCenter->addEventListener<SHOW_RESEARCHINSTITUTEVIEW>(game.scope, [&](const auto& show) {
        game.note("institute " + show.techId.value_or(""));
        // Reports the view as closed at once, so that it does not stand in the way of the next
        // case.
        _GSN(REMOVE_RESEARCHINSTITUTEVIEW{});
    });
    // The same row is overlaid for each case, so a tap always meets the current type and params.
    // heard() must hold the notes of this case alone.
    for (const auto& [type, params, expected] : cases) {
        task_growth.overlay("GD_560", {.type = {int(type)}, .params = {params}});
        game.choose("GD_560");
        EXPECT_EQ(game.heard(), expected);
    }
    // The last case leaves no note because it opens the hero list, which is checked here.
    EXPECT_TRUE(gHeroMgr->getView<HeroBrowse>());
    gHeroMgr->removeView<HeroBrowse>();

    // The first case once more, this time from the world: the tap brings the player back to the
    // city and asks for no building.
    task_growth.overlay("GD_560", {.type = {int(GrowthType::Building)}, .params = {cases[0].params}});
    goToWorld(game);
    game.choose("GD_560");
    game.pass(3s);
    EXPECT_TRUE(UserLordMgr::isInCity());
    EXPECT_EQ(game.heard(), "") << "from the world the tap leads no further";
}

TEST(QuickLeadPanel, OtherTasksLeadToArenaWorldLordAndForge) {
    // Both tasks are in state 2, so a tap leads to their places and not to a dialogue.
    constexpr auto gathering = R"({"main": "MQ_100", "states": {"MQ_100": 2, "BQ_30": 2}})";
    TestTasks game(gathering);
    game.obey<OpenCrossArenaView>();
    game.choose("BQ_30");
    EXPECT_EQ(game.heard(), "OpenCrossArenaView");
    game.choose("MQ_100");
    game.pass(3s);
    EXPECT_FALSE(UserLordMgr::isInCity());
    game.comeBackWith(gathering);
    // Without the connection the world cannot be entered. The tap stays in the city and asks the
    // server to collect instead.
    gProxyManager->closeSocket();
    game.choose("MQ_100");
    EXPECT_TRUE(UserLordMgr::isInCity());
    EXPECT_EQ(game.server.received("Guide_AutoCollectRes").size(), 1u) << "only without the gate";

    game.comeBackWith(R"({"main": "MQ_210", "growth": {"first": "GD_500", "second": "GD_540"}})");
    game.choose("GD_500");
    EXPECT_TRUE(game.scene().getView<LordMain>());
    game.scene().closeAllOpenView();
    // Moves the first growth chain on twice, past GD_500 and GD_520, so that GD_540 gets the row.
    // The check then makes the manager choose again.
    gTaskMgr->openNextTask("GD_500");
    gTaskMgr->openNextTask("GD_520");
    gTaskMgr->checkGrowthTasks();
    game.choose("GD_540");
    EXPECT_EQ(game.server.received("BuildingAction.forgingView").size(), 1u);
}

TEST(QuickLeadPanel, AStageThatIsStillClosedLeadsToTheOneBeforeIt) {
    TestTasks game(R"({"main": "MQ_220", "states": {"MQ_220": 2}})");
    game.choose("MQ_220");
    game.pass(1s);
    // Opens the chapter; the fire marks the stage to play, which is BR1_1 and not yet BR1_4.
    game.tap("CP1_1");
    game.pass(1s);
    EXPECT_TRUE(game.has("BR1_1.fire") && !game.has("BR1_4.fire"));
}

TEST(QuickLeadPanel, AMainTaskCountsItsSoldiers) {
    TestTasks game(R"({"main": "MQ_230", "states": {"MQ_230": 2}})");
    // The count arrives as a list of params per task, here 17 for S1. The text is read without
    // letting time pass, so the row must change at once.
    gTaskMgr->updateTaskInfo(readJson(R"({"MQ_230": {"fn": 2, "params": [{"S1": 17}]}})").data);
    EXPECT_EQ(game.text("MQ_230.taskDescription"), "Train 20 militia (17/20)");
}

TEST(QuickLeadPanel, TheCastleOpensItsButtonsWhenItsTaskIsAccepted) {
    TestTasks game;
    // Castle level 2 is too low for the task, so accepting it opens the upgrade button; at level 3
    // nothing is left to build and no buttons open.
    for (const int castle : {2, 3}) {
        game.comeBackTo([castle](Data& state) {
            state["more"]["tasks"].set("main", "MQ_203");
            state["maincity"]["building_list"]["1"].set("build_lv", castle);
        });
        game.pass(1s);
        game.choose("MQ_203");
        game.choose("frame.MQ_203");
        game.answerAll();
        EXPECT_EQ(game.has("buildControl.upgrade"), castle == 2);
        EXPECT_FALSE(game.has("quickArrow")) << "a castle that is high enough leads to no free place";
    }
}

TEST(QuickLeadPanel, AHandInShowsLevelThenNewFunctionThenReward) {
    TestTasks game;
    game.comeBackTo([](Data& state) {
        // State 2 at lord level 7 with 150 experience: the reward of this hand-in brings the next
        // level, and with it a new function.
        state["more"]["tasks"].set("main", "MQ_170");
        state["more"]["tasks"]["states"].set("MQ_170", 2);
        state["lord"].set("lv", 7);
        state["lord"].set("exp", 150);
    });
    gLordMgr->equipment.wear("e2");
    game.pass(1s);
    game.choose("MQ_170");
    game.choose("frame.MQ_170");
    game.tap("html");
    game.pass(5s);
    ASSERT_TRUE(game.scene().getView<LordLvUp>());
    // The new function is shown after this dialog has closed, and the reward after the function.
    dynamic_cast<QVPanelBase&>(*game.scene().getView<LordLvUp>()).onClose();
    game.pass(0.4s);
    EXPECT_TRUE(game.has("functions.ACTIVITY"));

    Vec2 last;
    // At most 300 frames of 1/30 second, so 10 seconds. The loop keeps the last place of the
    // flying icon, which is gone by the time the reward opens.
    for (int frame = 0; frame < 300 && !game.scene().getView<GainReward>(); ++frame) {
        if (game.has("flying_ACTIVITY")) last = game.part("flying_ACTIVITY").screenPosition();
        game.pass(1.0s / 30);
    }
    EXPECT_TRUE(game.scene().getView<GainReward>());
    EXPECT_TRUE(game.box("ACTIVITY").contains(last)) << "it has landed before the reward comes";
}

TEST(QuickLeadPanel, AfterTheLastMainTaskGrowthRowAndLevelDialogStay) {
    TestTasks game(R"({"main": "MQ_340", "states": {"MQ_340": 3}})");
    gTaskMgr->requests.getTaskRewardRequest("MQ_340");
    game.pass(1s);
    for (int login = 0; login < 2; ++login) {
        // Nothing is laid over the record here, so the second round shows what the server itself
        // has kept after the hand-in.
        if (login == 1) game.comeBackWith("{}");
        EXPECT_EQ(game.rows(), "GD_141 MQ_road ");
        game.scene().closeAllOpenView();
        // With no main task left to wait for, the level dialog must open within this very call.
        gLordMgr->experience.addLordExp({.exp = 100, .showLvUp = true});
        EXPECT_TRUE(game.scene().getView<LordLvUp>());
    }
}

TEST(QuickLeadPanel, AnotherAccountHasNoneOfTheFirstOnesTasks) {
    TestTasks game;
    // The client starts again before the other login, so a task found afterwards under the first
    // player's ids would have been carried over.
    game.restart();
    game.login("veteran");
    game.pass(1s);
    EXPECT_EQ(game.rows(), "GD_560 MQ_330 BQ_30 ");
    EXPECT_FALSE(gTaskMgr->find("MQ_210") || gTaskMgr->find("GD_141"));
}
