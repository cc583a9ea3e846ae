/*
 * Drives the formation editor with a simulated finger and checks figures, marked heads, prompts,
 * requests and loaded pictures. Each test logs in and opens the editor, from the main screen or
 * with open(), then moves heroes and compares seen() with the expected order. Moves change the
 * draft on the screen; the button or the prompt sends it to the server, and gFormationMgr shows
 * what was kept. The tests need short waits between steps, because screens and saves take time.
 */
#include "core/language/LangManager.h"
#include "core/messages/GlobalEvent.h"
#include "core/messages/Questions.h"
#include "engine/Engine.h"
#include "engine/TestDisplay.h"
#include "engine/drawing/Pictures.h"
#include "engine/nodes/Touches.h"
#include "game/SoundScreen.h"
#include "game/TestGame.h"
#include "game/formation/FormationMgr.h"
#include "game/formation/views/FormationNorView.h"
#include "game/formation/views/FormationPos.h"
#include "game/formation/views/HeroDrag.h"
#include "game/formation/views/HeroListHead.h"
#include "game/hero/HeroMgr.h"
#include "game/lord/LordMessages.h"
#include "game/lord/UserLordMgr.h"
#include "ui/dialogs/QVMsgBox.h"
#include "ui/lists/QVListView.h"
#include "ui/rewards/RewardMessages.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"
#include "ui/screens/NotificationCenter.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

using testing::ElementsAre;

namespace {

constexpr auto set = "AttackAction.setFormation";
// What the test account has stored, and so what tab 1 shows before any edit.
const FormationOrder preset1{{2, "H2"}, {5, "H1"}};

/// The least screen before a battle.
struct BattleEditor : FormationViewBase {
    BattleEditor() : FormationViewBase(formationKind(FORMATION_TYPE::ePreWar)) {}
};

struct FormationEditorTest : testing::Test {
    FormationEditorTest() {
        game.login();
        game.pass(1s);
    }
    void open() {
        gSceneMgr->getScene().openViewEx(FormationNor{});
        game.pass(1s);
    }
    static bool isOpen() { return gSceneMgr->getScene().getViewEx<FormationNor>(); }
    Vec2 at(const std::string& part) { return game.box(part).centre(); }

    void move(const std::string& from, Vec2 to) { moveHero(game, from, to); }
    void move(const std::string& from, int place) { move(from, at("place" + std::to_string(place))); }

    /// Where the figures stand. No other figure may be seen, and exactly their heads are marked.
    FormationOrder seen() {
        FormationOrder order;
        for (const auto& [id, hero] : gHeroMgr->store.had()) {
            const bool isShown = game.has("figure_" + id);
            EXPECT_EQ(dynamic_cast<HeroListHead&>(game.part("head_" + id)).isPlaced(), isShown) << id;
            // A figure counts as standing on a place when their centres are less than one pixel
            // apart. One that is shown but stands nowhere gets no entry, so the comparison with
            // the expected order fails.
            for (int place = 1; place <= 9 && isShown; ++place)
                if (length(at("figure_" + id) - at("place" + std::to_string(place))) < 1) order[place] = id;
        }
        return order;
    }
    // Returns the first message box of the UI layer, or null when none is open.
    QVMsgBox* prompt() const {
        for (const auto& child : gSceneMgr->getScene().getUILayer().children())
            if (auto* box = dynamic_cast<QVMsgBox*>(child.get())) return box;
        return nullptr;
    }
    void answerPrompt(bool saves) {
        game.pass(1s);
        // Stops this helper alone when no prompt is there; the test that called it goes on.
        ASSERT_TRUE(prompt());
        if (saves) {
            // The button gets a name so that it can be found and tapped like any other part.
            prompt()->getButtons().front()->setName("promptButton");
            game.tap("promptButton");
        } else {
            // Closing the box stands for the answer not to save.
            prompt()->onClose();
        }
        game.pass(1s);
    }

    TestDisplay display{1136, 640, TestDisplay::Pixels::NotDrawn};
    TestGame game;
    Scope scope;
};

}  // namespace

TEST_F(FormationEditorTest, HeroesArePlacedSwappedTakenOffAndSaved) {
    std::vector<std::int64_t> rises;
    gEvent->addTaskListener<HISTORY_SWORD_UP>(scope, [&](const auto& up) { rises.push_back(up.sword); });
    const std::int64_t before = gLordMgr->getLordSword();
    gLordMgr->setLordLv(12);
    _GSN(UPDATE_MAINUI_BUTTON{});
    for (const char* button : {"reduceMore", "FORMATION"}) {
        game.tap(button);
        game.pass(1s);
    }
    EXPECT_EQ(seen(), preset1);
    EXPECT_FALSE(game.has("btnNextPage"));
    // Nothing has been edited yet, so this must send nothing, just as the save of an empty
    // formation further down.
    game.tap("btnSave");

    game.tap("head_H1");
    // H1 was taken off by the tap on his head. H2 is dropped on the head of another hero, not on
    // his own.
    move("place2", at("head_H3") + Vec2{0, 25});
    EXPECT_EQ(game.text("heroCount"), "Heroes: 0/5") << "the whole list takes him back";
    game.tap("btnSave");
    game.pass(1s);
    EXPECT_TRUE(game.server.received(set).empty());

    // H2 replaces H1 on place 1, and the point at 20, 400 belongs to no place, so H1 stays off.
    // Only H2 is left.
    move("head_H1", 1);
    move("head_H2", 1);
    move("head_H1", {20, 400});
    EXPECT_EQ(seen(), (FormationOrder{{1, "H2"}}));
    move("head_H1", 5);
    // The finger stays down after carrying, so that the place can be seen in its marked state
    // before the drop.
    const int finger = carryHero(game, "head_H3", at("place9"));
    EXPECT_EQ(dynamic_cast<FormationPos&>(game.part("place9")).getRes(), "formation_pos_1_col_1.png");
    engine().touches().release(finger);
    // H3 and H2 swap, which puts H2 on place 9.
    move("place9", 1);
    const FormationOrder made{{1, "H3"}, {5, "H1"}, {9, "H2"}};
    EXPECT_EQ(seen(), made);
    expectSoundScreen(game);

    game.tap("btnSave");
    game.pass(1s);
    game.tap("btnReturn");
    game.pass(1s);
    EXPECT_FALSE(isOpen());
    // The event tells the new power, not the gain, and must come once. H3 is the newcomer, so the
    // power rises by his sword.
    EXPECT_THAT(rises, ElementsAre(before + gHeroMgr->store.find("H3")->sword));
    // Without the stores the reopened screen must show what the server has kept.
    gFormationMgr->clearCash();
    open();
    EXPECT_EQ(seen(), made);
}

TEST_F(FormationEditorTest, AHeroIsTakenByHisChestAndAPlaceReachesToItsCorners) {
    constexpr Vec2 chest{36, 60}, corner{-105, 0};
    open();
    // The finger lies over the ground of place 2 but on the body of H1, who must be the one that
    // is taken. H2 stays where he is.
    const int finger = engine().touches().press(at("place5") + chest);  // over the ground of place 2
    // The hero is led over place 9 first, and the pause between the moves lets each be handled.
    // The last point is 105 to the left of the centre of place 7 and still belongs to it.
    for (const Vec2 point : {at("place9"), at("place7") + corner}) {
        game.pass(0.04s);
        engine().touches().move(finger, point);
    }
    game.pass(0.04s);
    engine().touches().release(finger);
    game.pass(0.3s);
    EXPECT_EQ(seen(), (FormationOrder{{2, "H2"}, {7, "H1"}}));
}

TEST_F(FormationEditorTest, ThePromptSavesOrDropsAChangeAndGoesOnOnce) {
    open();
    move("place2", 3);
    game.tap("tab3");
    // Not saving still goes on to tab 3, which is empty. The dropped move from place 2 to 3 must
    // not show up when tab 1 is opened again.
    answerPrompt(false);
    EXPECT_EQ(seen(), FormationOrder{});

    move("head_H3", 4);
    game.tap("tab1");
    answerPrompt(true);
    EXPECT_EQ(seen(), preset1);
    EXPECT_EQ(game.server.received(set).at(0)["form"].whole(), 3);

    // A later save does not lead back to the tab for which the prompt was shown.
    game.tap("tab3");
    // H3 is on place 4, as the prompt saved him.
    move("place4", 6);
    game.tap("btnSave");
    game.pass(1s);
    EXPECT_EQ(seen(), (FormationOrder{{6, "H3"}}));

    move("place6", 7);
    // The refused save leaves H3 on place 7 as an unsaved change. Leaving therefore prompts again,
    // and the store must still hold place 6.
    game.server.upset(set, {.refusal = "msg_code_425"});
    game.tap("btnSave");
    game.pass(1s);
    game.tap("btnReturn");
    answerPrompt(false);
    EXPECT_FALSE(isOpen());
    EXPECT_EQ(gFormationMgr->findStore(FORMATION_PROXY_TYPE::PRESET)->orderOf(3),
              (FormationOrder{{6, "H3"}}));
}

TEST_F(FormationEditorTest, ASwipeTurnsThePageAndAPullTakesAHeroUpToTheLimit) {
    // More heroes than one page of the list can show.
    for (const char* id : {"H4", "H5", "H6", "H7", "H8"}) gHeroMgr->refershData(id);
    open();
    const auto& list = dynamic_cast<QVListView&>(game.part("heads"));
    move("head_H3", 1);
    move("head_H4", 9);
    // Pulling heads out of the list must not scroll it.
    EXPECT_EQ(list.offset().x, 0);
    game.drag("heads", {-200, 0});
    game.pass(1s);
    // A swipe of 200 is enough to move on by a whole page of 720.
    EXPECT_EQ(list.offset().x, -720);
    EXPECT_EQ(game.text("heroCount"), "Heroes: 4/5");

    // H8 is the fifth and last hero allowed, so H7 is refused.
    move("head_H8", 3);
    move("head_H7", 4);
    EXPECT_FALSE(game.has("figure_H7"));
    game.tap("btnPreviousPage");
    game.pass(1s);
    EXPECT_EQ(list.offset().x, 0);
    EXPECT_EQ(game.text("heroCount"), "Heroes: 5/5");
}

TEST_F(FormationEditorTest, UnderTheGuideOnlyTheShownMoveIsTaken) {
    int ends = 0;
    gEvent->addTaskListener<FormationMoveEnd_2>(scope, [&](const auto&) { ++ends; });
    const doGuide bring{
        .bGuide = true, .guide_step = doGuide::ListToPlace, .org_hero_id = "H3", .tag_pos = 4};
    open();
    // Nobody answers, because this editor does not take part in the guide. The one before a battle
    // does and returns true.
    EXPECT_EQ(ask(bring), std::nullopt);
    game.tap("btnReturn");
    showDialog(std::make_unique<BattleEditor>());
    game.pass(1s);

    EXPECT_EQ(ask(bring), true);
    game.pass(0.8s);
    // Under the guide the player cannot leave, and the tap finds no button to press.
    EXPECT_THROW(game.tap("btnReturn"), std::runtime_error);
    // First the right hero on a wrong place, then a wrong hero on the right place. Neither may
    // change anything or report the end of the move.
    move("head_H3", 6);
    move("place2", 4);
    EXPECT_EQ(seen(), preset1);
    move("head_H3", 4);
    EXPECT_EQ(ends, 1);

    // An empty guide ends the guidance. Moves are free again, and they no longer send
    // FormationMoveEnd_2.
    EXPECT_EQ(ask(doGuide{}), false);
    move("place4", 6);
    EXPECT_EQ(seen(), (FormationOrder{{2, "H2"}, {5, "H1"}, {6, "H3"}}));
    EXPECT_EQ(ends, 1);
}

TEST_F(FormationEditorTest, ClosingAtAnyMomentLeavesNoSheetBehind) {
    const auto sheets = [] {
        std::vector<std::string> loaded = {"MH1", "MH2", "MH3", "blue_MS1", "blue_MS2"};
        // Keeps just those of the five sheets that are loaded now.
        std::erase_if(loaded, [](const std::string& sheet) { return !engine().pictures().has(sheet); });
        return loaded;
    };
    const auto before = sheets();
    const auto close = [this] {
        gSceneMgr->getScene().closeAllViewEx();
        game.pass(0.5s);
    };
    open();
    // The editor is closed while a hero is being carried, with all five sheets loaded. The finger
    // is lifted afterwards, when nothing is left to drop on.
    const int finger = carryHero(game, "head_H3", at("place9"));
    EXPECT_EQ(sheets().size(), 5u);
    EXPECT_NE(sheets(), before);
    close();
    engine().touches().release(finger);
    EXPECT_EQ(sheets(), before);

    // Closes at once, without any time for the screen to finish opening. Sheets that are still on
    // their way must not stay behind either.
    gSceneMgr->getScene().openViewEx(FormationNor{});
    close();
    EXPECT_EQ(sheets(), before);
}
