/*
 * Plays small guide tables in a running game against a local server and checks what the player
 * sees, which steps run and which record is stored. In nearly all tests a LedPlayer is given a
 * JSON table through lead, and then waits for a step and touches the place that it points at.
 * Steps start one another along "depend" and wait for game events, which a test either causes by
 * playing or sends through gEvent. Views and events that a step waits for must therefore come
 * after lead, once the step is listening.
 */
#include "battle/BattleBase.h"
#include "core/messages/PlotEvents.h"
#include "core/player/GuideState.h"
#include "engine/TestDisplay.h"
#include "game/formation/PreWarMessages.h"
#include "game/formation/views/HeroDrag.h"
#include "game/guide/GuideMgr.h"
#include "game/guide/LedControls.h"
#include "game/guide/TestSteps.h"
#include "game/hero/HeroMgr.h"
#include "game/login/NewPlayer.h"
#include "game/lord/UserLordMgr.h"
#include "game/stage/UserBattleMgr.h"
#include "game/task/TaskScreenMessages.h"
#include "game/task/TestTasks.h"
#include "game/world/HWorldCommand.h"
#include "net/ProxyManager.h"
#include "net/http/GameNetwork.h"
#include "ui/screens/NotificationNames.h"

namespace {

/// A player at the first task of the guide line, led by the steps of a test.
struct LedPlayer : TestTasks {
    explicit LedPlayer(const char* uid = "guest") : TestTasks(R"({"main": "MQ_10"})", uid) {}

    /// The scene gets its guide mask, as if it were entered with these steps.
    void lead(const std::string& table) {
        // The table with the single idle step only keeps a guide running while the mask is made.
        // The second start then replaces it with the steps of the test.
        dismissGuide();
        gGuideMgr->start(stepRows(R"({"G1": {}})"), false);
        scene().createGuideMask();
        gGuideMgr->start(stepRows(table), false);
        pass(0.1s);
    }
    static std::string running() { return runningIds(*gGuideMgr); }
    // The step may not be there yet, as waitFor asks before it has started, so a null step counts
    // as not doing.
    static bool isDoing(const char* id) {
        return gGuideMgr->getStep(id) && gGuideMgr->getStep(id)->isDoing();
    }
    void waitFor(const char* id) {
        // Gives the step up to 600 times 0.1 s, a minute of game time. The assertion leaves only
        // this helper, so the calling test goes on after a failure. The further 0.7 s gives a
        // dialog time to fade in before follow touches it.
        for (int tries = 0; tries < 600 && !isDoing(id); ++tries) pass(0.1s);
        ASSERT_TRUE(isDoing(id)) << id << " never came; running: " << running();
        pass(0.7s);
        // Pictures are taken only if the variable names a folder. The file name is made of the
        // test and the step, so following one step twice keeps the later picture.
        if (const char* folder = std::getenv("LORWICK_PICTURES"))
            savePicture(text::of(folder, '/', testing::UnitTest::GetInstance()->current_test_info()->name(),
                                 id, ".png"));
    }
    void touch(Vec2 point) {
        engine().touches().tap(point);
        pass(0.1s);
    }
    /// Taps the step's hole, or the middle of its dialog.
    void follow(const char* id) {
        waitFor(id);
        // A step without a hole is taken for a dialog, and the touch goes to 480, 320, the middle
        // of the 960 by 640 display.
        const Rect hole = scene().getLastGuideRect();
        touch(hole.isEmpty() ? Vec2{480, 320} : hole.centre());
    }
    // Reads the record from the account on the server, found by the player's token, so a test can
    // tell what was really saved from what the client holds in progress().
    Data storedRecord() {
        Data record;
        server.with([&](localserver::World& world) {
            record = world.accounts.at(gNetwork->getToken()).state["client_data"]["task"];
        });
        return record;
    }
};

// Makes a root step act on start, without a trigger. The check takes its second word if the task
// is completed and its third if not; MQ_10 is still open for this player, so "doAction" applies.
// The text ends in a comma, so another field must follow it.
const std::string atOnce =
    R"("checkMethod": "checkMainTaskCompleted", "checkParam": ["MQ_10", "removeMe", "doAction"], )";

// Builds a row that waits until the control has registered itself and then asks for a click on it.
// The row ends in a comma, so another one must follow in the table.
std::string clickOnceThere(const char* id, const char* parent, const char* control) {
    return text::of('"', id, R"(": {"depend": ")", parent,
                    R"(", "triggerEvent": ["RegisteredControl"], "triggerParam": [")", control,
                    R"("], "action": "clickRect", "actionParam": [")", control, R"(", 1, 1]},)");
}

// Exists for the sake of its construction: a checkNotification row further down refers to this
// notification by its name as text.
const NotificationName<REMOVE_MAIN_TASK_GUIDE_ARROW> nameForTables;

// The fixture owns the display because it is destroyed after the test body, and so outlives the
// player made there. Fixed points in the tests count on its size.
class LedSteps : public testing::Test {
    TestDisplay display_{960, 640, TestDisplay::Pixels::NotDrawn};
};

}  // namespace

TEST_F(LedSteps, TheShippedStepsAllHangOnARootAndMaskNobodyWhomTheyDoNotLead) {
    LedPlayer game;
    // Without this floor an empty table would pass, since the loop below would check nothing.
    ASSERT_GE(GuideStepConfig.size(), 10u);
    for (const auto& [id, row] : GuideStepConfig) {
        const GuideStepRow* ancestor = &row;
        // Climbs from the row to its root. The count of steps stops a ring of rows that depend on
        // each other: the climb then ends on a row that still has a parent, and the check fails.
        // An unknown parent gives null and fails too.
        for (std::size_t up = 0; ancestor && !ancestor->depend.empty() && up < GuideStepConfig.size(); ++up)
            ancestor = GuideStepConfig.find(ancestor->depend);
        EXPECT_TRUE(ancestor && ancestor->depend.empty()) << id;
    }
    // Having a table started isn't enough to count as led: this row has neither a trigger nor an
    // action.
    gGuideMgr->start(stepRows(R"({"G1": {"recordId": "recordId_1"}})"), false);
    EXPECT_FALSE(isGuideLeading());
}

TEST_F(LedSteps, ABuildingIsLedFromTheOfferToTheHandIn) {
    LedPlayer game;
    // With MQ_10 in state 1 checkTaskState takes G2, the first of its three branches, so the whole
    // line is played. Plot 45 and the building queue are emptied for the building that G4 to G8
    // put up.
    game.comeBackTo([](Data& state) {
        state["more"]["tasks"].set("states", Data::map({{"MQ_10", 1}}));
        state["maincity"]["building_list"].set("45", {});
        state["maincity"].set("queue", Data::map());
    });
    game.lead(R"({"G1": {)" + atOnce +
              R"("action": "checkTaskState", "actionParam": ["MQ_10", "G2", "G4", "G9"]},
        "G2": {"depend": "G1", "isRecord": 1, "action": "showGuideDlg", "actionParam": [
            {"id": 10015, "content": "barrier_dialog_MQ_30_3"}, {"id": "self", "content": "Well.", "dir": "right"}]},
        "G3": {"depend": "G2", "action": "acceptTask", "actionParam": "MQ_10"},
        "G4": {"depend": "G3", "action": "moveToGrid", "actionParam": 45},
        "G5": {"depend": "G4", "action": "clickRect", "actionParam": ["CityGrid_45", 1, 0]},
        "G6": {"depend": "G5", "triggerEvent": ["EnterView"], "triggerParam": ["view_building"],
               "action": "selectBuildId", "actionParam": "B11"},
        "G7": {"depend": "G6", "action": "clickRect", "actionParam": ["btn_build_ok", 1, 1]},
        "G8": {"depend": "G7", "action": "clickRect", "actionParam": ["btn_build_imed", 2, 0]},
        "G9": {"depend": "G8", "triggerEvent": ["TaskComplete"], "triggerParam": ["MQ_10"],
               "action": "getTaskReward", "actionParam": "MQ_10"},
        "G10": {"depend": "G9", "action": "maskClose"}})");
    // G2 shows two lines, which is why it is followed twice. The speaker "self" of the second line
    // appears under the lord's own name.
    EXPECT_EQ(game.text("roleLable"), "Elaine");
    game.follow("G2");
    EXPECT_EQ(game.text("roleLable"), gLordMgr->getLordName());
    game.follow("G2");
    game.waitFor("G5");
    // G2 has isRecord, so its end stores the record. The server's copy and the client's own must
    // agree.
    EXPECT_EQ(game.storedRecord(), "recordId_10");
    EXPECT_EQ(gGuideMgr->progress().stored, "recordId_10");

    // This button lies outside the hole of G5, so the mask must keep the touch from it and the
    // step must stay.
    game.touch(controlRect("btn_kingdom")->centre());
    EXPECT_EQ(game.running(), "G5");
    engine().touches().tap(game.scene().getLastGuideRect().centre());  // the first of a double tap
    // No time passes between the two taps, so the second comes before the game has moved on. It
    // must not upset the way to G7.
    game.touch(game.scene().getLastGuideRect().centre());
    game.follow("G7");
    game.follow("G8");
    // Waits for the building and the hand-in, which need no more touches. The limit of 90 s turns
    // a guide that hangs into a failure of the next check.
    for (int seconds = 0; seconds < 90 && !game.running().empty(); ++seconds) game.pass(1s);
    EXPECT_EQ(game.running(), "");
    EXPECT_EQ(gTaskMgr->getNowMQTaskId(), "MQ_11");
    // The reward must have been asked for once, not again by a later step.
    EXPECT_EQ(game.handIns(), 1u);
}

TEST_F(LedSteps, ADrawIsLedThroughTheReveal) {
    LedPlayer game;
    game.server.with([](localserver::World& world) {
        // Both pools are cut down to this single card, so the draw can bring nothing but the hero
        // H21, whom the test looks for at the end.
        const Data card = readJson(R"({"r1": 1, "r2": 1000000, "type": "hero", "item": {"H21": 1}})").data;
        for (const char* pool : {"1", "2"}) world.tables.rows("f_lottery_list").set(pool, Data::list({card}));
    });
    // A row with "unique": "PC" ends as soon as it starts, so G1 leads straight to G2.
    game.lead(R"({"G1": {"unique": "PC"},)" + clickOnceThere("G2", "G1", "btn_tavern_gold_one") +
              clickOnceThere("G3", "G2", "btn_tavern_click_continue") +
              clickOnceThere("G4", "G3", "btn_tavern_confirm") +
              R"("G5": {"depend": "G4", "guideOver": 1, "action": "maskClose"}})");
    // Opened after lead, so that G2 is already listening when the button registers itself.
    gCityMgr->openView(Summon{});
    for (const char* step : {"G2", "G3", "G4"}) game.follow(step);
    game.pass(1s);
    EXPECT_EQ(game.running(), "");
    EXPECT_TRUE(gHeroMgr->store.find("H21"));
    EXPECT_TRUE(game.scene().getViewEx<NoviceReward>());
}

TEST_F(LedSteps, ADragAndABattleAreLed) {
    LedPlayer game("marshal");
    // G3 and G4 both hang on G2, so the start of the battle and the opening of its view are
    // awaited side by side, in either order. The rest of the line goes on from G3 only.
    game.lead(R"({"G1": {"triggerEvent": ["EnterView"], "triggerParam": ["view_FormationPreWarView"],
                         "action": "moveHeroToPos", "actionParam": ["H6", 8]},
        "G2": {"depend": "G1", "action": "clickRect", "actionParam": ["btn_warF_challenge", 1, 0]},
        "G3": {"depend": "G2", "triggerEvent": ["EnterBattle"], "triggerParam": ["null"],
               "action": "battleLookAt", "actionParam": [0.5, 600, 400]},
        "G4": {"depend": "G2", "triggerEvent": ["EnterView"], "triggerParam": ["view_battle_main"],
               "action": "disableBattleQuit"},
        "G5": {"depend": "G3", "action": "showDlg",
               "actionParam": [{"id": "CH11", "name": "CH100021", "content": "barrier_dialog_MQ_30_2"}]},
        "G6": {"depend": "G5", "triggerEvent": ["BattleWait"], "triggerParam": [1],
               "action": "clickRectFree", "actionParam": ["battle_hero_skill_btn_H6", 0]},
        "G7": {"depend": "G6", "triggerEvent": ["BattleEnd"], "triggerParam": ["null"],
               "action": "showGuideDlg", "actionParam": [{"id": "H6", "content": "Won."}]}})");
    game.scene().openViewEx(
        FormationPreWar{{.battleType = battle::BATTLE_TYPE::PVE_DUNGEON, .stageData = {.index = "BR1_1"}}});
    game.waitFor("G1");
    moveHero(game, "head_H6", game.box("place8").centre());
    game.follow("G2");
    game.waitFor("G5");
    EXPECT_EQ(game.text("roleLable"), "Gorm the Burner");
    // The dialog of G5 holds the battle. The pause button is gone because G4, the branch beside
    // it, has run by now.
    EXPECT_TRUE(gBattleMgr->runningBattle()->isPaused());
    EXPECT_FALSE(game.has("btnPause"));
    game.follow("G5");
    game.waitFor("G6");
    EXPECT_TRUE(gBattleMgr->runningBattle()->isPaused());
    // Touches a fixed point near the left edge and not the centre of the hole: clickRectFree ends
    // all the same, and the battle runs on.
    game.touch({20, 300});
    EXPECT_FALSE(gBattleMgr->runningBattle()->isPaused());

    gBattleMgr->runningBattle()->runToEnd();
    game.waitFor("G7");
    EXPECT_FALSE(game.has("btnConfirm")) << "the result waits for the step";
    game.restart();
}

TEST_F(LedSteps, TheFormationAndTheBattlefieldArePointedAt) {
    LedPlayer game("marshal");
    // G5 asks for a hero who isn't there and must end without a drag, or G7 would never come. G10
    // waits for the event "go", which G11 sends once it hears MilitarySet, and only then does G12
    // take the arrow away.
    game.lead(R"({"G1": {"triggerEvent": ["EnterView"], "triggerParam": ["view_FormationPreWarView"],
                         "action": "guideFormation", "actionParam": 3},
        "G2": {"depend": "G1", "action": "highlightEnemyF"},
        "G3": {"depend": "G2", "action": "moveHeroToPos", "actionParam": ["H6", 8]},
        "G4": {"depend": "G3", "action": "movePosToPos", "actionParam": [8, 9]},
        "G5": {"depend": "G4", "action": "moveHeroToPos", "actionParam": ["nobody", 8]},
        "G6": {"depend": "G5", "action": "nohighlightEnemyF"},
        "G7": {"depend": "G6", "action": "clickRect", "actionParam": ["btn_warF_challenge", 1, 0]},
        "G8": {"depend": "G7", "triggerEvent": ["EnterBattle"], "triggerParam": ["null"],
               "action": "showArrow", "actionParam": [1, "H6"]},
        "G9": {"depend": "G8", "action": "battleLookAtNoWait", "actionParam": [0.5, 600, 400]},
        "G10": {"depend": "G9", "action": "clickRectWaitEvent", "actionParam": ["null", "go"]},
        "G11": {"depend": "G9", "triggerEvent": ["MilitarySet"], "triggerParam": ["null"],
                "action": "dispatchEvent", "actionParam": "go"},
        "G12": {"depend": "G10", "action": "noShowArrow", "actionParam": [1, "H6"]},
        "G13": {"depend": "G9", "action": "maskClose"}})");
    game.scene().openViewEx(
        FormationPreWar{{.battleType = battle::BATTLE_TYPE::PVE_DUNGEON, .stageData = {.index = "BR1_1"}}});
    game.waitFor("G3");
    // G2 has lit the enemy's side. The light must last through the drags, until G6 puts it out.
    EXPECT_TRUE(game.has("light"));
    moveHero(game, "head_H6", game.box("place8").centre());
    game.waitFor("G4");
    // A drop on the wrong place leaves the step as it was: G4 wants the hero moved from 8 to 9,
    // not to 7.
    moveHero(game, "place8", game.box("place7").centre());
    EXPECT_EQ(game.running(), "G4");
    moveHero(game, "place8", game.box("place9").centre());
    EXPECT_FALSE(game.has("light"));
    game.follow("G7");

    game.waitFor("G10");
    EXPECT_TRUE(game.has("guideArrow"));
    // G10 names "null" in place of a control, so there is nothing to tap, and its wait keeps the
    // touch from the pause button although G13 asks for the mask to close. After MilitarySet the
    // same button works.
    game.touch(game.box("btnPause").centre());
    EXPECT_FALSE(gBattleMgr->runningBattle()->isPaused());
    gEvent->dispatchTaskEvent(MilitarySet{});
    game.pass(0.1s);
    EXPECT_FALSE(game.has("guideArrow"));
    game.tap("btnPause");
    game.restart();
}

TEST_F(LedSteps, AHoleFollowsItsControlAndAnEventEndsTheWaitForATap) {
    LedPlayer game;
    int clicks = 0;
    Node& control = game.scene().make<Node>();
    control.setSize({200, 60});
    gControls->registerControlID("led", {.ctrl = control, .onClickFunc = [&] { ++clicks; }});
    // G1, G2 and G3 point at the same control with different numbers, to compare their holes. G5
    // and G6 turn two game events into "go" and "on", the events that end G1 and G2. G4 has an
    // empty list of triggers, so it can be running without ever acting by itself.
    game.lead(R"({"G1": {)" + atOnce +
              R"("action": "clickRectWaitEvent", "actionParam": ["led", "go", 1, 0, 1]},
        "G2": {"depend": "G1", "action": "clickRectWaitEvent", "actionParam": ["led", "on", 2, 0, 0]},
        "G3": {"depend": "G2", "action": "clickRect", "actionParam": ["led", 1, 0]},
        "G4": {"depend": "G3", "triggerEvent": []},
        "G5": {"triggerEvent": ["MilitarySet"], "triggerParam": ["null"], "action": "dispatchEvent", "actionParam": "go"},
        "G6": {"depend": "G5", "triggerEvent": ["CameraComplete"], "triggerParam": ["null"],
               "action": "dispatchEvent", "actionParam": "on"}})");
    // The control measures 200 by 60 at the origin. The hole leaves 20 on each side: 200 + 2 * 20
    // = 240 and 60 + 2 * 20 = 100.
    EXPECT_EQ(game.scene().getLastGuideRect(), (Rect{-20, -20, 240, 100}));
    gEvent->dispatchTaskEvent(MilitarySet{});
    game.pass(0.1s);
    // The event ended G1 without pressing the control. The end of G2 below does press it, once and
    // at the moment of the event, with no time passing.
    EXPECT_EQ(clicks, 0);
    EXPECT_EQ(game.scene().getLastGuideRect(), (Rect{-5, -5, 210, 70}));
    gEvent->dispatchTaskEvent(CameraComplete{});
    EXPECT_EQ(clicks, 1);

    game.pass(0.1s);
    // Changes the control while G3 points at it, as the hole must follow both size and place. The
    // border shrinks as well: 5 on each side at a width of 200, but 2.5 at a width of 100, which
    // gives 300 - 2.5 = 297.5 and 100 + 5 = 105.
    control.setSize({100, 96});
    control.setPosition({300, 200});
    game.pass(0.1s);
    EXPECT_EQ(game.scene().getLastGuideRect(), (Rect{297.5f, 197.5f, 105, 101}));
    // G4 only waits, so nothing is left to point at: the mask goes and the stored hole is cleared.
    // Leaving G3 in this way must not press the control.
    gGuideMgr->gotoStep("G4");
    EXPECT_FALSE(game.has("ledMask"));
    EXPECT_TRUE(game.scene().getLastGuideRect().isEmpty());
    EXPECT_EQ(clicks, 1);
}

TEST_F(LedSteps, TheNameCarriesOneRecordThoughAnotherWaits) {
    LedPlayer game;
    // G1 ends at once and asks for a record of its own, while G2 brings recordId_151 along with
    // the name. The record of G2 must be the one that stands on the server afterwards.
    game.lead(R"({"G1": {"unique": "PC", "isRecord": 1},
        "G2": {"depend": "G1", "recordId": "recordId_151", "action": "giveName"}})");
    game.waitFor("G2");
    game.tap("input");
    game.type("Maud");
    game.key("Return");
    game.tap("btn1");
    game.pass(1s);
    EXPECT_EQ(gLordMgr->getLordName(), "Maud");
    EXPECT_EQ(game.storedRecord(), "recordId_151");
    EXPECT_EQ(game.running(), "");
}

TEST_F(LedSteps, APlayerWithNothingToTouchIsOfferedARestart) {
    LedPlayer game;
    // Announced before lead, since G2 names a control that isn't registered and the error is
    // expected.
    game.expectError("G2 lacks the control btn_none");
    game.lead(R"({"G1": {)" + atOnce +
              R"("action": "showGuideDlg", "actionParam": [{"id": "H1", "content": "Go."}]},
        "G2": {"depend": "G1", "action": "clickRect", "actionParam": ["btn_none", 1, 0]}})");
    // The time under the dialog doesn't count, because a dialog can be touched. Once G1 is tapped,
    // about 18 s bring no offer and about 21 s do, so the patience is counted from the start of
    // G2.
    game.pass(22s);
    game.follow("G1");
    game.pass(18s);
    EXPECT_FALSE(game.has("restartPrompt"));
    game.pass(3s);
    EXPECT_TRUE(game.has("restartPrompt"));
    // The offer leaves the step in place, so the guide isn't dropped while the player decides.
    EXPECT_TRUE(game.isDoing("G2"));
}

TEST_F(LedSteps, AControlOutOfReachEndsInTheOfferOfARestartAlsoWithoutTheScenesMask) {
    LedPlayer game;
    Node& control = game.scene().make<Node>();
    control.setSize({200, 60});
    gControls->registerControlID("led", {.ctrl = control});
    game.lead(R"({"G1": {)" + atOnce + R"("action": "maskClose"},
        "G2": {"depend": "G1", "action": "clickRect", "actionParam": ["led", 1, 0]}})");
    game.pass(22s);
    EXPECT_FALSE(game.has("restartPrompt"));
    // For the first 22 s the control could be touched, so no offer came. At x = 2000 it lies
    // beyond the display, 960 wide, and the wait for a touch begins to count.
    control.setPosition({2000, 0});
    game.pass(22s);
    EXPECT_TRUE(game.has("restartPrompt"));
}

TEST_F(LedSteps, NeitherTheTaskPanelNorTheRelocationPromptSpeaksBesideTheGuide) {
    TestGame game;
    addBeginner(game, "ann");
    game.login("ann");
    dismissGuide();
    // This one step never acts. It is there so that a guide is running when the scene is entered.
    gGuideMgr->start(stepRows(R"({"G1": {}})"), false);
    _GPHC<HWorldCommand>()->setLoginExpire(1);
    // The scene is made anew after the guide and the login time are set, so that both are in place
    // when it decides what to show.
    gSceneMgr->replaceScene(std::make_unique<CityScene>());
    game.pass(2s);
    EXPECT_FALSE(game.has("btnRelocate"));
    EXPECT_FALSE(game.has("quickLead.taskArrow"));
}

TEST_F(LedSteps, AnOpenedMaskTakesEveryTouchAndALostConnectionTakesTheOtherBranch) {
    LedPlayer game;
    int heard = 0;
    const Scope listening;
    gNotificationCenter->addEventListener<REMOVE_MAIN_TASK_GUIDE_ARROW>(listening, [&](auto&) { ++heard; });
    // The check of G3 sends the notification when the step is loaded, ahead of its trigger, so it
    // is heard once while G3 still waits. G4 and G5 have noInit and don't start with the table,
    // only when a branch picks them.
    game.lead(R"({"G1": {)" + atOnce + R"("action": "maskClose"},
        "G2": {"depend": "G1", "action": "maskOpen"},
        "G3": {"depend": "G2", "checkMethod": "checkNotification",
               "checkParam": {"type": 1, "name": "REMOVE_MAIN_TASK_GUIDE_ARROW"},
               "triggerEvent": ["MilitarySet"], "triggerParam": ["null"],
               "action": "checkSocket", "actionParam": ["G4", "G5"]},
        "G4": {"noInit": 1, "action": "forceGuideStepFinish"},
        "G5": {"noInit": 1, "action": "forceGuideStepFinish"}})");
    EXPECT_EQ(heard, 1);
    game.touch(controlRect("btn_hero")->centre());
    EXPECT_EQ(heard, 1) << "a button of the main screen sends it too";

    // Without a connection checkSocket takes its second step, G5. It stays doing, which lets the
    // test see the choice.
    game.phone.network = "no";
    gEvent->dispatchTaskEvent(MilitarySet{});
    EXPECT_EQ(game.running(), "G5");
    EXPECT_TRUE(game.isDoing("G5"));
}

TEST_F(LedSteps, ChecksAndBranchesFollowThePlayersStateAndGroup71ReportsItsTimes) {
    LedPlayer game;
    game.comeBackTo([](Data& state) { state["more"]["tasks"].set("states", Data::map({{"MQ_10", 1}})); });
    // Each entry holds the fields of G9 and the steps that must be left running. The task is in
    // state 1, so the first case closes G9 without its child; in the second the state differs and
    // removeMe brings the child G4 forward. In the branch cases the chosen step ends at once, so
    // "G3" alone means that G2 was taken.
    const std::pair<std::string, const char*> cases[] = {
        {R"("checkMethod": "checkMainTaskState", "checkParam": ["MQ_10", 1, "closeMe", "doNothing"])",
         "G2 G3"},
        {R"("checkMethod": "checkMainTaskState", "checkParam": ["MQ_10", 2, "closeMe", "removeMe"])",
         "G2 G3 G4"},
        {R"("checkMethod": "checkMainTaskCompleted", "checkParam": ["MQ_9", "doNothing", "closeMe"])",
         "G2 G3 G9"},
        {atOnce + R"("action": "checkBuildComplete", "actionParam": ["B11", "G2", "G3"])", "G3"},
        {atOnce + R"("action": "checkBuildComplete", "actionParam": ["B5", "G2", "G3"])", "G2"},
        {atOnce + R"("action": "checkSocket", "actionParam": ["G2", "G3"])", "G3"},
        {atOnce + R"("action": "goToStep", "actionParam": ["G5"])", "G2 G3 G5"},
    };
    for (const auto& [fields, running] : cases) {
        game.lead(
            R"({"G2": {"recordId": "recordId_71"}, "G3": {"recordId": "recordId_70"}, "G4": {"depend": "G9"},
                      "G5": {"noInit": 1}, "G9": {)" +
            fields + "}}");
        EXPECT_EQ(game.running(), running) << fields;
    }
    const auto reports = game.server.received("SetGuideStatistics");
    // Only G2 belongs to group 71. It is taken and ended in two cases, checkBuildComplete with B11
    // and checkSocket, which makes two reports; G3, of group 70, sends none.
    ASSERT_EQ(reports.size(), 2u);
    EXPECT_EQ(readJson(reports.back()["data_json"].text()).data["stepId"], "G2");
}
