// The forge and the prompts for missing materials, played by taps.

#include "core/messages/GlobalEvent.h"
#include "engine/text/Label.h"
#include "engine/widgets/PushButton.h"
#include "game/SoundScreen.h"
#include "game/items/ItemAccessMessages.h"
#include "game/items/lists/ItemListMessages.h"
#include "game/lord/LordGame.h"
#include "game/lord/equip/MissingItemsMessages.h"
#include "game/vip/VipMgr.h"
#include "ui/prompts/PromptMarks.h"
#include "ui/scenes/BaseScene.h"
#include "ui/screens/NotificationCenter.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

using testing::ElementsAre;
using testing::HasSubstr;

namespace {

// Adds the forge's own steps to the lord's game, so that the tests read as taps and looks. The
// helpers let enough time pass for the server's answer and the screen's movements, and those that
// set a value change the client and the server alike.
class ForgeGame : public LordGame {
public:
    using LordGame::LordGame;

    // Asks for the forge directly instead of walking through the lord's screen. Without an idu the
    // screen itself chooses the piece.
    void open(ForgeType tab, const std::string& idu = {}) {
        gLordMgr->forge.forgingView(idu, tab);
        pass(1s);
    }
    // The 0.8 seconds outlast the short pause that a button takes after a tap, so presses in a row
    // all count.
    void press(const std::string& name) {
        tap(name);
        pass(0.8s);
    }
    // Writes the amount on both sides: the client checks it before it sends an order, and the
    // server takes its payment from its own state.
    void setMoney(const char* code, double amount) {
        onServer([&](Data state) { state["user_info"]["score"].set(code, amount); });
        gUser->setItem(code, amount);
    }
    void setLordLevel(int level) {
        onServer([&](Data state) { state["lord"].set("lv", level); });
        gLordMgr->setLordLv(level);
    }
    std::vector<Data> forged() { return server.received("BuildingAction.doForging"); }
    bool isOpen() const { return gLordMgr->getView<ForgingHouse>(); }
    // Expects the part to be a label; for another kind the cast to a reference throws and the test
    // fails.
    bool isRed(const std::string& label) {
        return dynamic_cast<Label&>(part(label)).options().color == QVColor::red;
    }
    bool canAdvance() { return dynamic_cast<PushButton&>(part("btnAdvance")).isEnabled(); }
    /// The `idu`s in the list, from the top.
    std::vector<std::string> listed() {
        // Looks for the five pieces of the test accounts by name and skips those without a row, so
        // a piece with another idu never appears here.
        std::vector<std::string> rows;
        for (const char* idu : {"e1", "e2", "e3", "e4", "e5"})
            if (has(std::string("piece_") + idu)) rows.push_back(idu);
        // Heights grow upwards, so sorting by y from the greatest down gives the order that a
        // player reads.
        std::ranges::sort(rows, std::greater(),
                          [this](const std::string& idu) { return box("piece_" + idu).y; });
        return rows;
    }
};

}  // namespace

TEST(ForgeScreen, StrengthensToTheLimitAndLeadsToTheAdvance) {
    ForgeGame game;
    std::vector<std::int64_t> rises;
    // Collects each announced rise of the rating, to show further down that five steps are
    // celebrated together.
    gEvent->addTaskListener<HISTORY_SWORD_UP>(game.scope,
                                              [&](const HISTORY_SWORD_UP& up) { rises.push_back(up.sword); });
    // Worn pieces stand above those in the bag, so e2 moves up next to e1 in the list below.
    gLordMgr->equipment.wear("e2");
    game.wait();
    game.press("lord.head");
    game.press("slot2.btnStrengthen");
    game.pass(1s);
    EXPECT_THAT(game.listed(), ElementsAre("e1", "e2", "e4", "e3"));
    EXPECT_TRUE(game.has("piece_e1.light"));

    game.press("piece_e2");
    EXPECT_FALSE(game.has("piece_e1.light") || game.has("coolDown"));
    // A piece at level 0 has no bonus to show yet; each level brings 10, which makes 50 at the
    // limit.
    EXPECT_EQ(game.text("now.bonus"), "");
    EXPECT_EQ(game.text("next.bonus"), "+10");
    game.press("btnStrengthen");
    // The first step took 15 of 200, and the next one already asks for 18.
    EXPECT_EQ(game.text("holding2.amount"), "185");
    EXPECT_EQ(game.text("cost2.amount"), "18");
    EXPECT_FALSE(game.isRed("labelTime"));
    // Level 1 is reached above, so four presses lead to the limit of 5.
    for (int level = 2; level <= 5; ++level) game.press("btnStrengthen");
    EXPECT_EQ(game.text("piece_e2.detail"), "(5/5)");
    EXPECT_THAT(game.text("tab.labelName"), testing::EndsWith(" +5"));
    EXPECT_FALSE(game.has("btnStrengthen") || game.has("coolDown") || game.has("next"));
    game.pass(3s);
    expectSoundScreen(game);

    game.press("btnChange");
    game.pass(1s);
    // Leaving the strengthening tab announces the rating once, with its final value. Closing the
    // screen later must not announce it again.
    EXPECT_THAT(rises, ElementsAre(gLordMgr->getLordSword()));
    EXPECT_TRUE(game.has("piece_e2.light"));
    EXPECT_EQ(game.text("now.bonus"), "+50");
    // An advance keeps the level, and here the bonus as well, so both sides show the same number.
    EXPECT_EQ(game.text("next.bonus"), "+50");
    // The lord's level is too low for this advance, which is shown in red and keeps the button
    // off.
    EXPECT_TRUE(game.isRed("labelLordLv") && game.has("slot1.plus") && game.has("slot4.lock"));
    EXPECT_FALSE(game.canAdvance() || game.has("stream1"));
    expectSoundScreen(game);
    game.press("btnClose");
    EXPECT_EQ(rises.size(), 1u);
}

TEST(ForgeScreen, WithoutWornPiecesTheLastOfTheBagIsSelectedAndARaisedOneMovesUp) {
    ForgeGame game;
    // Nothing is worn any more, and e3 becomes the same kind as e2, so just their levels can
    // decide which stands higher.
    game.onServer([](Data state) {
        state["lord"].set("equip_on", Data::map());
        state["lord"]["equip_bag"]["e3"].set("id", "EQ1_1");
    });
    game.loginAgain();
    gLordMgr->forge.forgingView({}, ForgeType::Strengthen);
    game.pass(1s);
    EXPECT_THAT(game.listed(), ElementsAre("e4", "e2", "e3"));
    // No piece has been tapped, so the press goes to the one selected at the start, e3 at the
    // bottom. Its new level lifts it above e2.
    game.press("btnStrengthen");
    EXPECT_THAT(game.listed(), ElementsAre("e4", "e3", "e2"));
}

TEST(ForgeScreen, ALackLeadsToItsSourceAndSendsNothing) {
    ForgeGame game;
    double goldWanted = 0;
    gNotificationCenter->addEventListener<SHOW_USE_ITEM_LIST_VIEW>(
        game.scope, [&](const SHOW_USE_ITEM_LIST_VIEW& list) { goldWanted = list.need_num.value(); });
    game.open(ForgeType::Strengthen, "e2");
    // Sets the amount and does not add to it: 14 are one short of the 15 that the step needs.
    game.give("FS1", 14);
    EXPECT_TRUE(game.isRed("cost2.amount"));
    game.press("btnStrengthen");
    EXPECT_TRUE(gLordMgr->getView<ItemAccess>());
    gLordMgr->removeView<ItemAccess>();

    // The material is now exactly enough, which leaves the gold as the only lack: 99 of 100.
    game.give("FS1", 15);
    game.setMoney("G", 99);
    game.press("btnStrengthen");
    // The list is told the full price of the step and not the one gold that is missing.
    EXPECT_EQ(goldWanted, 100);
    EXPECT_THAT(game.forged(), testing::IsEmpty());
}

TEST(ForgeScreen, ALockedForgeIsClearedForDiamondsAndASpecialPieceHasItsOwnCosts) {
    ForgeGame game("veteran");
    game.open(ForgeType::Strengthen, "e5");
    EXPECT_TRUE(game.isRed("labelTime"));
    // The lock has just under ten minutes to go; leaving out the last digit allows for the seconds
    // spent on opening.
    EXPECT_THAT(game.text("labelTime"), HasSubstr("09:5"));
    expectSoundScreen(game);

    const double diamonds = gUser->getItem("D");
    game.press("btnStrengthen");
    expectSoundScreen(game);
    // Paying clears the lock and does no more. Ten started minutes cost 10 diamonds, and
    // strengthening takes another press.
    game.press("btn1");
    EXPECT_EQ(gUser->getItem("D"), diamonds - 10);
    EXPECT_FALSE(game.has("coolDown"));

    game.press("btnStrengthen");
    // A special piece goes up to 20 and uses SP1, while the common FS1 stays at 200.
    EXPECT_EQ(game.text("piece_e5.detail"), "(1/20)");
    EXPECT_LT(inBag("SP1"), 50);
    EXPECT_EQ(inBag("FS1"), 200);

    game.press("btnClose");
    game.open(ForgeType::Advance, "e5");
    // Special pieces can't be advanced, so this tab neither lists e5 nor offers a button for it.
    EXPECT_FALSE(game.has("piece_e5") || game.has("btnAdvance"));
}

TEST(ForgeScreen, TheLockOutlivesTheScreenAndEndsByItself) {
    ForgeGame game("veteran");
    game.open(ForgeType::Strengthen, "e2");
    game.press("btnClose");
    // Five minutes go by while the forge is closed; the reopened screen has to show what is left,
    // just under five.
    game.clock.pass(300);
    game.open(ForgeType::Strengthen, "e2");
    EXPECT_THAT(game.text("labelTime"), HasSubstr("04:5"));
    game.clock.pass(300);
    // The lock is over by the clock, and a good second of play lets the open screen notice it.
    game.pass(1.1s);
    EXPECT_FALSE(game.has("coolDown"));
    game.press("btnStrengthen");
    EXPECT_EQ(game.text("piece_e2.detail"), "(1/5)");
}

TEST(ForgeScreen, TheVipPrivilegeHidesTheLockAndAsksNoDiamonds) {
    ForgeGame game("veteran");
    gUser->getUserInfo().set("vip_lv", 9);
    gVipMgr->refreshVipTime(3600);
    game.open(ForgeType::Strengthen, "e2");
    EXPECT_FALSE(game.has("coolDown"));
    // The privilege above was given to the client alone. The server knows nothing of it, so its
    // lock has to be lifted separately for the order to pass.
    game.onServer([](Data state) { state["more"]["forge"].set("clean", 0); });
    game.press("btnStrengthen");
    EXPECT_EQ(game.text("piece_e2.detail"), "(1/5)");
    EXPECT_FALSE(game.has("coolDown"));
}

TEST(ForgeScreen, TheWayBackFromAStageReopensTheTab) {
    struct Case {
        ForgeType tab;
        const char *source, *button, *piece;
    };
    ForgeGame game;
    // Finishes eight stages with 3 each, so that the source of a material can offer a way to a
    // stage. The login below brings them to the client.
    game.onServer([](Data state) {
        Data stages = Data::map();
        for (const char* stage : {"BR1_1", "BR1_2", "BR1_3", "BR1_4", "BR2_1", "BR2_2", "BR2_3", "BR2_4"})
            stages.set(stage, 3);
        state["more"]["campaign"]["dungeon"].set("no_", stages);
    });
    game.loginAgain();
    // The two tabs remember different pieces: strengthening comes back with e3, for which it was
    // opened, and the advance with e2, which was tapped last.
    for (const Case& way : {Case{ForgeType::Strengthen, "holding2.btnAdd", "btnStrengthen", "piece_e3.light"},
                            Case{ForgeType::Advance, "slot1.material", "btnAdvance", "piece_e2.light"}}) {
        SCOPED_TRACE(way.button);
        game.open(way.tab, "e3");
        game.press("piece_e2");
        game.press(way.source);
        game.press("stageWay");
        // Stands in for the change to the stage, which takes the open views away. The way back
        // must work from what was saved before.
        gSceneMgr->getScene().closeAllOpenView();
        game.pass(0.5s);
        ASSERT_FALSE(game.isOpen());

        gLordMgr->openAllRelevantView();
        game.pass(1s);
        EXPECT_TRUE(game.has(way.button) && game.has(way.piece));
        game.press("btnClose");
    }
}

TEST(ForgeScreen, ThePieceForWhichItOpensIsInSight) {
    ForgeGame game;
    game.onServer([](Data state) {
        // Twelve more pieces make the list long enough to need scrolling; the first, a middle one
        // and the last are then tried.
        for (int spare = 1; spare <= 12; ++spare)
            state["lord"]["equip_bag"].set(text::of("s", spare), Data::map({{"id", "EQ3_1"}}));
    });
    game.loginAgain();
    for (const std::string piece : {"s1", "s6", "s12"}) {
        game.open(ForgeType::Strengthen, piece);
        EXPECT_TRUE(game.box("pieces").contains(game.box("piece_" + piece).centre())) << piece;
        game.press("btnClose");
    }
}

TEST(ForgeScreen, TheWayToTheDiamondShopClosesTheForge) {
    ForgeGame game("veteran");
    // One diamond short of the 10 that ten started minutes cost.
    game.setMoney("D", 9);
    gPromptMarks->addPromtKey("forgingHouse_finish_immed");
    game.open(ForgeType::Strengthen);
    game.press("btnStrengthen");
    game.press("btnOk");
    EXPECT_FALSE(game.isOpen());
    // The order to clear the lock must not go out when the player is sent to the shop instead.
    EXPECT_THAT(game.server.received("BuildingAction.delForgingCd"), testing::IsEmpty());
}

TEST(ForgeScreen, ASecondTapDoesNotPayForTheGradeThatIsNotShownYet) {
    ForgeGame game("veteran");
    game.setLordLevel(45);
    game.setMoney("G", 5'000'000);
    // Three of this material are too few, so the button must stay off although the lord's level
    // and the gold suffice.
    game.give("EQIT3", 3);
    game.open(ForgeType::Advance, "e2");
    EXPECT_FALSE(game.canAdvance() || game.has("stream1"));
    // Enough for more than one grade: after the first advance no lack can keep the button off,
    // just the wait for the new grade to be shown.
    for (const char* material : {"EQIT3", "EQIT4", "EQIT8"}) game.give(material, 500);
    EXPECT_TRUE(game.canAdvance() && game.has("stream1") && game.has("slot1.plus"));
    expectSoundScreen(game);

    game.press("btnAdvance");
    EXPECT_EQ(gLordMgr->equipment.find("e2")->id, "EQ2_1");
    // The piece has its new kind already while the screen still shows the old one. A tap now would
    // pay for a grade that the player hasn't seen.
    EXPECT_FALSE(game.canAdvance()) << "the button's own pause is over by now";
    game.pass(1s);
    EXPECT_TRUE(game.has("piece_e2.light") && game.canAdvance());
    EXPECT_EQ(game.text("labelPieceLv"), "Lv.10");
    EXPECT_EQ(game.forged().size(), 1u);
}

TEST(ForgeScreen, TheBestGradeHasNoButton) {
    ForgeGame game;
    // Puts a piece of the best kind straight into the bag, as none of the usual ones is so far.
    gLordMgr->equipment.setLordEquipInBag("e9", LordEquip::BagChange::Gained, "EQ6_1");
    game.open(ForgeType::Advance, "e9");
    EXPECT_TRUE(game.has("labelLast") && game.has("slot1.lock"));
    EXPECT_FALSE(game.has("btnAdvance"));
    expectSoundScreen(game);
}

TEST(ForgeScreen, DiamondsPayForMissingMaterialsButNotForGold) {
    // One gold below the price and exactly the price: the second must be enough.
    for (const double gold : {14999, 15000}) {
        const bool isShort = gold < 15000;
        ForgeGame game;
        game.setLordLevel(20);
        game.setMoney("D", 5000);
        gLordMgr->openView(SVIPGetItem{{{{"EQIT3", "4"}}, 80}, "e2", "EQ1_1"});
        game.pass(1s);
        // The gold changes while the prompt is open, so its label has to follow and not keep the
        // colour from the opening.
        game.setMoney("G", gold);
        EXPECT_EQ(game.isRed("labelGold"), isShort);
        game.press("btnPay");
        game.press("btn1");
        // When gold is short the prompt stays open, nothing is sent and the piece keeps its kind,
        // however many diamonds there are.
        EXPECT_EQ(gLordMgr->getView<SVIPGetItem>() != nullptr, isShort);
        EXPECT_EQ(game.forged().size(), isShort ? 0u : 1u);
        EXPECT_EQ(gLordMgr->equipment.find("e2")->id, isShort ? "EQ1_1" : "EQ2_1");
    }
}

TEST(ForgeScreen, DiamondsPayForTheMissingPartsOfARankItem) {
    ForgeGame game;
    game.setMoney("D", 5000);
    game.setMoney("G", 50000);
    // Two parts are in the bag and the prompt names three more. Paying has to use up the two as
    // well, which leaves none.
    game.give("MRIT2_1", 2);
    int composed = 0;
    // The callback is tied to the game's scope and must run once, after the item has been made.
    gLordMgr->openView(
        SVIPGetItem2{{{{"MRIT2_1", "3"}}, 30}, "MR2_1", 2000, {game.scope, [&] { ++composed; }}});
    game.pass(1s);
    game.press("btnPay");
    game.press("btn1");
    EXPECT_EQ(composed, 1);
    EXPECT_EQ(inBag("MR2_1"), 1);
    EXPECT_EQ(inBag("MRIT2_1"), 0);
    EXPECT_LT(gUser->getItem("D"), 5000);
    EXPECT_FALSE(gLordMgr->getView<SVIPGetItem2>());
}
