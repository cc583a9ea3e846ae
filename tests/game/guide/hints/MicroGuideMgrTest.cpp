/*
 * Drives the hints of a running game through level changes, events and taps, and checks three
 * things: which hint is shown, which are pending and which are recorded. The fixture brings the
 * player back with a changed state, and shown() ties the manager's current id to the pointer on
 * the scene. A hint can be shown without being recorded, so many tests look at both. The last
 * tests leave the screen aside and ask single check functions by name.
 */
#include "base/Json.h"
#include "engine/Engine.h"
#include "engine/TestDisplay.h"
#include "engine/nodes/Touches.h"
#include "game/activity/ActivityStateMessages.h"
#include "game/guide/LedControls.h"
#include "game/guide/hints/HintChecks.h"
#include "game/guide/hints/HintRecord.h"
#include "game/guide/hints/MicroGuideMgr.h"
#include "game/hero/views/TestHeroViews.h"
#include "game/lord/UserLordMgr.h"
#include "game/task/TestTasks.h"
#include "ui/prompts/QVMaskForMicroGuide.h"

#include <gmock/gmock.h>

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

class Hints : public testing::Test {
protected:
    // The change is applied to the state with which the player returns, and the second that
    // follows gives the hints time to start.
    void comeBack(const std::function<void(Data& state)>& change = [](Data&) {}) {
        game.comeBackTo(change);
        game.pass(1s);
    }
    void comeBackAt(int level) {
        comeBack([&](Data& state) { state["lord"].set("lv", level); });
    }
    void tapAt(Vec2 point) {
        engine().touches().tap(point);
        game.pass(0.1s);
    }
    // A control without a rectangle makes value() throw, so a tap on something that isn't there
    // fails the test instead of landing elsewhere.
    void tapControl(const char* id) { tapAt(controlRect(id).value().centre()); }
    /// The running hint, which must be the only one with a pointer.
    std::string shown() {
        const auto pointers = std::ranges::count_if(game.scene().children(), [](const auto& child) {
            return dynamic_cast<QVMaskForMicroGuide*>(child.get()) != nullptr;
        });
        // A hint without its pointer and a pointer left behind by a finished hint both fail here,
        // whatever id the caller expects.
        EXPECT_EQ(pointers, gMicroGuideMgr->getCurGId().empty() ? 0 : 1);
        return gMicroGuideMgr->getCurGId();
    }
    static bool isPending(const char* id) { return gMicroGuideMgr->pending.bolExistMgId(id); }

    // A spot away from the controls that the hints point at, used to tap a hint or a dialog line
    // away.
    static constexpr Vec2 nowhere{350, 620};
    TestDisplay display{960, 640, TestDisplay::Pixels::NotDrawn};
    TestTasks game;
};

}  // namespace

TEST_F(Hints, TheFirstPieceOfEquipmentIsPointedAtUntilTheLordFollows) {
    const auto takeOff = [](Data& state) { state["lord"].set("equip_on", Data::map()); };
    comeBack(takeOff);
    game.choose("LORD");
    EXPECT_FALSE(game.has("equipBag")) << "level 10";
    game.scene().closeAllOpenView();

    comeBackAt(12);
    game.choose("LORD");
    EXPECT_TRUE(game.has("equipBag"));
    EXPECT_EQ(shown(), "MG2");
    game.tap("tabAttribute");
    // A tap beside the target ends the hint for now but doesn't record it, which is why it is back
    // when the view is opened again.
    EXPECT_EQ(shown(), "");
    EXPECT_FALSE(game.has("equipBag")) << "the tap has reached the tab";

    game.scene().closeAllOpenView();
    game.choose("LORD");
    EXPECT_EQ(shown(), "MG2");
    tapControl("btn_lord_equip");
    EXPECT_TRUE(game.has("btnWear"));
    // Following MG2 records MG1 with it, although MG1 was never seen in the assertions above.
    // After the return neither may come again.
    EXPECT_THAT(hintRecord::read(), ElementsAre("MG1", "MG2"));

    comeBack();
    game.choose("LORD");
    EXPECT_EQ(shown(), "");
    EXPECT_FALSE(game.has("equipBag"));
}

TEST_F(Hints, WearingTheFirstPieceBringsADialogThatIsRecordedAfterItsLastLine) {
    comeBack([](Data& state) {
        state["lord"].set("equip_on", Data::map());
        state["lord"].set("lv", 12);
    });
    gLordMgr->equipment.wear("e2");
    // The dialog has two lines and each tap ends one. The record is still empty before the second
    // tap, so a player who leaves halfway would get the dialog again.
    for (int line = 1; line <= 2; ++line) {
        game.pass(0.5s);
        ASSERT_TRUE(game.scene().getView<GuidePlotDialog>());
        EXPECT_THAT(hintRecord::read(), IsEmpty());
        tapAt(nowhere);
    }
    EXPECT_FALSE(game.scene().getView<GuidePlotDialog>());
    EXPECT_THAT(hintRecord::read(), ElementsAre("MG18"));
}

TEST_F(Hints, ALeadInShowsTheWayToItsRoot) {
    comeBack([](Data& state) {
        state["lord"].set("lv", 14);
        state["heroView"]["had"]["H1"].set("star", 1);
        state["bagView"]["item_list"].set("H2S", 200);
    });
    EXPECT_EQ(shown(), "") << "MG11 is held back";
    game.choose("HERO");
    EXPECT_EQ(shown(), "MG12");
    tapControl("btn_hero_list_head_2");
    // The tap on the lead-in MG12 records nothing yet. Only when the root has been followed at the
    // end are MG11, MG12 and MG13 recorded together.
    EXPECT_THAT(hintRecord::read(), IsEmpty());
    game.pass(1.5s);
    EXPECT_EQ(shown(), "MG13");

    game.scene().removeView<HeroMain>();
    // Removing the view alone is no event for the hints. The dispatched one makes them look again
    // and find that the screen they need has gone.
    gEvent->dispatchTaskEvent(ViewTabBarChange{});
    game.pass(0.5s);
    EXPECT_EQ(shown(), "") << "its screen has gone";
    EXPECT_FALSE(isPending("MG12"));

    gHeroMgr->createHeroMainView("H1");
    game.pass(1s);
    // The hint belongs to the hero with enough soul stones, H2, so the same view opened for H1
    // must stay without a pointer.
    EXPECT_EQ(shown(), "") << "another hero";
    game.scene().removeView<HeroMain>();
    gHeroMgr->createHeroMainView("H2");
    game.pass(1s);
    tapControl("btn_hero_soul_stone");
    EXPECT_THAT(hintRecord::read(), ElementsAre("MG11", "MG12", "MG13"));
}

TEST_F(Hints, TheLordsLevelDecidesWhatIsPending) {
    EXPECT_FALSE(isPending("MG2"));
    gLordMgr->setLordLv(11);
    EXPECT_TRUE(isPending("MG2"));
    EXPECT_FALSE(isPending("MG16"));
    gLordMgr->setLordLv(25);
    EXPECT_TRUE(isPending("MG16"));
    // Level 36 is one above the highest level of the shipped rows, so a hint that was pending at
    // 11 has to be gone.
    comeBackAt(36);
    EXPECT_FALSE(isPending("MG2"));
}

TEST_F(Hints, AnIdleHintShowsOnceForEachWaitAndIsNeverRecorded) {
    comeBack([](Data& state) {
        state["lord"].set("lv", 12);
        state["bagView"]["item_list"].set("MT2", 500);  // skill books
    });
    game.choose("MAIL");
    // Longer than the wait for an idle hint, but with a view open. The wait starts anew once the
    // mail is closed: nothing after 290s, the hint after 305s.
    game.pass(305s);
    EXPECT_EQ(shown(), "") << "he reads his mail";
    game.tap("btnClose");
    game.pass(290s);
    EXPECT_EQ(shown(), "");
    game.pass(15s);
    EXPECT_EQ(shown(), "MG19");
    // A second standby event while the hint is on the screen must not queue it once more. If it
    // did, it would show up after the views are closed below.
    gEvent->dispatchTaskEvent(UserLongStandby{});
    tapControl("btn_hero");
    game.pass(1s);
    game.scene().closeAllOpenView();
    game.pass(1s);
    // Some other event is sent to make the queue move. Only a new standby event may bring MG19
    // back.
    gEvent->dispatchTaskEvent(LordMountChange{true});
    EXPECT_EQ(shown(), "");
    EXPECT_THAT(hintRecord::read(), IsEmpty());
    gEvent->dispatchTaskEvent(UserLongStandby{});
    EXPECT_EQ(shown(), "MG19");
}

TEST_F(Hints, QueuedHintsRunInOrderAndSurviveAChangeOfScene) {
    // Writes one row as JSON text. The optional last part is put in after the sort number and has
    // to begin with a comma.
    const auto hint = [](const char* control, int sort, const char* more = "") {
        return text::of(R"({"action": "clickRect", "actionParam": [")", control, R"("], "sort": )", sort,
                        more, R"(, "triggerEvent": ["EnterScene"], "open_lv": 25, "close_lv": 30})");
    };
    comeBack([](Data& state) { state["lord"].set("lv", 24); });
    // By sort the order is MG25, MG8, MG7, MG9, MG6. MG8 names a control that doesn't exist, and
    // MG9 depends on MG7. The first pointer expected is that of MG7.
    const OtherTable other(
        "guide_weak",
        text::of(R"({"MG6": )", hint("btn_hero", 4), R"(, "MG7": )", hint("btn_menu_lord", 2), R"(, "MG8": )",
                 hint("no_such_control", 1), R"(, "MG25": )", hint("btn_hero", 0), R"(, "MG9": )",
                 hint("btn_hero", 3, R"(, "depend_id": "MG7")"), "}"));
    // The lord returned at 24, below the rows' open_lv of 25. Raising him only now makes the rows
    // of the replaced table pending.
    gLordMgr->setLordLv(25);
    const auto enterCityAnew = [&] {
        gSceneMgr->enterMainCity();
        game.pass(4s);
    };
    enterCityAnew();
    EXPECT_EQ(shown(), "MG7");
    enterCityAnew();
    EXPECT_EQ(shown(), "MG7") << "a hint that ran when the scene went";

    tapAt(nowhere);
    EXPECT_EQ(shown(), "");
    enterCityAnew();
    EXPECT_EQ(shown(), "MG7") << "the scene went between two hints";

    // Recording MG7 by hand takes its dependent MG9 with it. The next in the queue is then MG6
    // with sort 4, not MG9 with sort 3.
    gMicroGuideMgr->pending.doRecordGId(guide_weak::getConfigById("MG7"));
    tapAt(nowhere);
    game.pass(0.7s);
    EXPECT_EQ(shown(), "MG6") << "MG9 has lost its root";
    EXPECT_THAT(hintRecord::read(), ElementsAre("MG7", "MG9"));
    game.restart();  // before its rows go
}

TEST_F(Hints, TheRecordKeepsLordsApartAndStartsAnewWhenUnreadable) {
    const std::string uid = gLordMgr->getLordUid();
    // Three kinds of damage: text that can't be parsed, data that is a number instead of a map,
    // and a list without a version. In each case the old content is dropped and MG10 stands alone.
    for (const std::string& bad : {std::string("no JSON"), std::string(R"({"version": 1, "data": 7})"),
                                   text::of(R"({"data": {")", uid, R"(": ["MG2"]}})")}) {
        game.store.set("GUIDE_WEAK_CASH", bad);
        hintRecord::add({"MG10"});
        EXPECT_THAT(hintRecord::read(), ElementsAre("MG10")) << bad;
    }
    game.store.set("GUIDE_WEAK_CASH", R"({"version": 1, "data": {"other": ["MG2"]}})");
    // MG2 is given twice and stored once. The list is ordered as text, so MG13 comes before MG2,
    // because 1 sorts before 2.
    hintRecord::add({"MG2", "MG13", "MG2"});
    const Data lists = readJson(*game.store.text("GUIDE_WEAK_CASH")).data["data"];
    EXPECT_EQ(writeJson(lists["other"]), R"(["MG2"])");
    EXPECT_EQ(writeJson(lists[uid]), R"(["MG13","MG2"])");
}

TEST_F(Hints, ChecksThatAskALaterFeatureAreNotMetWithoutAnAnswer) {
    GuideWeakHelp help;
    const auto holds = [&](const char* check, const char* parameter = "") {
        return findHintCheck(check)({.checkParam = {parameter}}, help);
    };
    // Nobody has registered an answer yet, and a question without an answer must count as not met.
    EXPECT_FALSE(holds("checkActivitiesForStandby", "GuildBoss"));
    gQuestions->answer<ActivityEntryState>(game.scope, [](const ActivityEntryState& asked) {
        // Every entry is reported open with the same level, so the answers differ only in
        // last_time: 60 for entry 5 and 0 for the others.
        return ActivityEntryState::Answer{.isOpen = true, .last_time = asked.entry == "5" ? 60 : 0, .lv = 9};
    });
    EXPECT_TRUE(holds("checkActivitiesForStandby", "GuildBoss"));
    EXPECT_FALSE(holds("checkActivitiesForStandby", "GroupWar"));
    EXPECT_FALSE(holds("checkActivitiesForStandby", "WorldBoss"));
}

TEST_F(Hints, ChecksFollowTheLordsLevelAndHisCounts) {
    GuideWeakHelp help;
    const auto holds = [&](const char* check) { return findHintCheck(check)({}, help); };
    // The expected value is level == 30, so each check must fail at 1 and hold at 30.
    for (const int level : {1, 30}) {
        gLordMgr->setLordLv(level);
        for (const char* check : {"checkFstUnlockDnf", "checkFstRideLordMount"})
            EXPECT_EQ(holds(check), level == 30) << check;
    }
    EXPECT_TRUE(holds("checkFstPkArena"));
    EXPECT_FALSE(holds("checkFstPkArenaEnd"));

    // With one attack and one win counted, the two arena checks change places: the first no longer
    // holds and the one for the end does.
    for (const char* count : {"arena_attack", "arena_attack_win"})
        gUser->getModuleData("actorInfo").set(count, 1);
    EXPECT_TRUE(holds("checkFstPkArenaEnd"));
    EXPECT_FALSE(holds("checkFstPkArena"));
    for (const char* check : {"checkFstPkArenaWin", "checkFstPkArenaLose", "checkAutoBatSwitch"})
        EXPECT_FALSE(holds(check)) << check << ": there was no battle";
}

TEST_F(Hints, ChecksFollowTheMainTask) {
    GuideWeakHelp help;
    const auto holds = [&](const char* check) { return findHintCheck(check)({}, help); };
    // The same checks are asked about two main tasks in the same state. None of the three holds
    // for MQ_170, so the results further down depend on MQ_201 and the lord's level.
    game.comeBackWith(R"({"main": "MQ_170", "states": {"MQ_170": 2}})");
    for (const char* check : {"checkUndoneTaskForStandby", "checkVipGuide", "checkTaskLvMatch"})
        EXPECT_FALSE(holds(check)) << check;
    game.comeBackWith(R"({"main": "MQ_201", "states": {"MQ_201": 2}})");
    // The level is set before each question, since both answers depend on it: 1 for the level
    // match, 17 for the undone task.
    gLordMgr->setLordLv(1);
    EXPECT_TRUE(holds("checkTaskLvMatch"));
    gLordMgr->setLordLv(17);
    EXPECT_TRUE(holds("checkUndoneTaskForStandby"));
}
