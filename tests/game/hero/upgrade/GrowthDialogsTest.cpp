/*
 * Plays the dialogs that spend items on a hero: experience, soul stones and training. A test logs
 * in, reaches a dialog through the hero's screen or the bag's, taps its named parts and reads the
 * texts that result. The bag and the hero record are the shared state: give() sets a count
 * outright, and heroOf() and inBag() read what the taps have made of it. Several tests close with
 * expectServerAgrees(), so what they change has to pass through the server's actions.
 */
#include "engine/Engine.h"
#include "engine/nodes/Touches.h"
#include "game/campaign/views/FightStage.h"
#include "game/hero/views/TestHeroViews.h"
#include "game/items/ItemAccessMessages.h"
#include "game/items/bag/BagMessages.h"
#include "ui/widgets/QVButton.h"

using testing::HasSubstr;

namespace {

struct GrowthDialogs : TestHeroViews {
    void openPicker(const std::string& id) {
        game.login();
        openHero(id);
        open("btnAddExp");
    }
    bool isEnabled(const std::string& button) {
        return dynamic_cast<QVButton&>(game.part(button)).isEnabled();
    }
    /// The most experience that a hero of a new player, a lord of level 10, can have.
    static std::int64_t cap() { return hero_exp::getNeedExp(11) - 1; }
};

}  // namespace

// Of twelve items two suffice for the nine levels left, so the count stops at 2. One adds 1000,
// and the second is cut off at cap().
TEST_F(GrowthDialogs, TheCountOfExperienceItemsEndsAtTheLordsCap) {
    openPicker("H3");
    open("EXPH3.touchArea");
    // Choosing an item replaces the picker with the count dialog, so both are not open together.
    EXPECT_FALSE(gHeroMgr->getView<HeroUseExp>());
    EXPECT_EQ(game.text("countLine.count") + game.text("levelsAhead"), "2/12+9");
    EXPECT_FALSE(isEnabled("btnAdd"));
    // The thumb is pulled past the end to show that the limit holds for dragging as it does for
    // the button.
    game.drag("thumb", {150, 0});
    EXPECT_EQ(game.text("countLine.count"), "2/12");
    open("btnMinus");
    EXPECT_EQ(game.text("countLine.count") + game.text("expAhead"), "1/12+" + _N(1000).text);
    open("btnAdd");
    open("btnOk");
    EXPECT_EQ(heroOf("H3").exp, cap());
    EXPECT_THAT(game.text("heroName"), HasSubstr("Lv.10"));

    // A hero at the cap can use none of the ten items left: the dialog still opens, but with its
    // controls off and the reason in a prompt.
    open("btnAddExp");
    open("EXPH3.touchArea");
    EXPECT_EQ(game.text("countLine.count"), "0/10");
    EXPECT_FALSE(isEnabled("btnOk") || isEnabled("btnAdd") || game.part("thumb").isTouchable());
    EXPECT_EQ(game.text("prompt"), _T("practice_heroClassMAX").text);
    expectServerAgrees();
}

TEST_F(GrowthDialogs, AHoldFeedsStepByStepUpToTheCap) {
    openPicker("H3");
    give("EXPH1", 99);
    // The finger stays down until the release, and the time that passes in between is what feeds
    // the hero.
    const int finger = engine().touches().press(game.box("EXPH1.touchArea").centre());
    game.pass(1.3s);
    EXPECT_FALSE(game.has("prompt"));
    game.pass(4s);
    EXPECT_EQ(game.text("prompt"), _T("practice_heroClassMAX").text);
    engine().touches().release(finger);
    game.pass(2s);
    // One request is sent for each step of the hold, so the number received has to equal the "x"
    // label.
    const auto steps = game.server.received("HeroAction.lvUp").size();
    EXPECT_GT(steps, 3);
    EXPECT_EQ(game.text("labelLvUpTimes"), text::of("x", steps));
    EXPECT_EQ(heroOf("H3").exp, cap());
    EXPECT_EQ(game.text("nameLine.level"), "Lv.10");
    // Adding 59 before dividing by 60 rounds up: a cap of 121 would take (121 + 59) / 60 = 3
    // items, the last one partly wasted.
    EXPECT_EQ(game.text("EXPH1.count"), text::of(99 - (cap() + 59) / 60));

    // The button for more shows while the bag holds none, and goes as soon as one arrives, with
    // the picker still open.
    give("EXPH3", 0);
    open("EXPH3.btnMore");
    EXPECT_TRUE(gHeroMgr->getView<ItemAccess>());
    give("EXPH3", 1);
    EXPECT_FALSE(game.has("EXPH3.btnMore"));
    expectServerAgrees();
}

TEST_F(GrowthDialogs, TheBagsScreenShowsWhatItsCountDialogHasUsed) {
    game.login();
    gHeroMgr->openView(BagUseExp{"EXPH3"});
    game.pass(1s);
    open("H3");
    // The count dialog starts at the greatest useful count, so confirming at once uses 2 of the
    // 12.
    open("btnOk");
    EXPECT_EQ(inBag("EXPH3"), 10);
    EXPECT_THAT(game.text("H3.portrait"), HasSubstr("10"));
}

TEST_F(GrowthDialogs, ASoulStoneIsFoughtForAndAStarIsRaised) {
    game.login("veteran");
    openHero("H1");
    open("btnSoul");
    const double stones = inBag("H1S");
    open("stageWay");
    // A sweep may bring no stone, so up to eight are tried and the loop ends at the first gain.
    // The tap near the screen's edge dismisses what the sweep has shown.
    for (int sweeps = 0; sweeps < 8 && inBag("H1S") == stones; ++sweeps) {
        open("sweepOne.btnSweep");
        game.pass(3s);
        engine().touches().tap({480, 5});
        game.pass(1s);
    }
    EXPECT_GT(inBag("H1S"), stones);
    EXPECT_EQ(game.text("count"), text::of("You have ", inBag("H1S")));
    fightStage(game, "btnSoul");
    ASSERT_EQ(shownHero(), "H1");

    give("H1S", 99);
    open("btnSoul");
    const auto growth = [](int star) {
        return text::ofNumber((*hero::getGrowUpByHeroId("H1", star, 1))["int"]);
    };
    EXPECT_EQ(game.text("growth.row_inte.before") + game.text("growth.row_inte.after"),
              growth(2) + growth(3));
    EXPECT_EQ(game.part("starsAfter").children().size(), 3);
    EXPECT_THAT(game.text("skillEffect"), HasSubstr("%"));
    // The dialog has to be gone straight after the tap, before the result is awaited.
    game.tap("btnStarUp");
    EXPECT_FALSE(gHeroMgr->getView<HeroStarLvUp>());
    awaitResult();
    open("btnConfirm");
    EXPECT_EQ(heroOf("H1").star, 3);
    expectServerAgrees("veteran");
}

TEST_F(GrowthDialogs, TheVeteranTrainsUntilHisHeroBreaksThrough) {
    game.login("veteran");
    openHero("H5");
    open("btnBreach");
    EXPECT_THAT(game.text("chanceText"), HasSubstr(_T("H_Breach_probability_1").text));
    expectSoundScreen(game);

    // One training costs 10, so 9 lead to the item's sources and no request is sent. With exactly
    // 10 it goes through and leaves 0.
    give("HS1", 9);
    open("btnQuickTrain");
    EXPECT_TRUE(gHeroMgr->getView<ItemAccess>());
    gHeroMgr->removeView<ItemAccess>();
    EXPECT_TRUE(game.server.received("HeroAction.breachHero").empty());
    give("HS1", 10);
    open("btnTrain");
    EXPECT_EQ(game.text("progress") + " " + game.text("owned.count"), "11/40 0");
    EXPECT_THAT(game.text("chanceText"), testing::EndsWith(": " + _T("H_Breach_probability_2").text));

    give("HS1", 300);
    // The refusal holds for one request: the dialog stays open, and the same button succeeds at
    // the second try.
    game.server.upset("HeroAction.breachHero", {.refusal = "word_notAllowed"});
    game.pass(2s);
    open("btnQuickTrain");
    EXPECT_EQ(game.text("prompt"), _T("word_notAllowed").text);
    open("btnQuickTrain");
    EXPECT_FALSE(gHeroMgr->getView<HeroBreach>());
    awaitResult();
    open("btnConfirm");
    EXPECT_EQ(std::pair(heroOf("H5").quality, heroOf("H5").star), std::pair(2, 1));
    expectServerAgrees("veteran");
}

TEST_F(GrowthDialogs, NoTrainingIsOfferedBelowFiveStarsOrOutsideTheStages) {
    game.login("veteran");
    gHeroMgr->store.change("H5", [](HeroRecord& hero) { hero.brech = 99; });
    // H6 stands for too few stars and H5, with brech at 99, for a value outside the stages. Both
    // see the two sets of values without training, but the hint is for H6 alone.
    for (const auto& [id, hasHint] : {std::pair{"H6", true}, {"H5", false}}) {
        gHeroMgr->openView(HeroBreach{id});
        game.pass(1s);
        EXPECT_TRUE(game.has("now.row_cmd") && game.has("next.row_cmd") && !game.has("training")) << id;
        EXPECT_EQ(game.has("hintPlate"), hasHint) << id;
        open("btnClose");
    }
}
