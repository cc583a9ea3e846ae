/*
 * Plays the dialogs around a hero's military rank: the list of ranks, the panel of a slot's item
 * with its recipe, and the promotion. The panel is a path: a recipe's part opens a level deeper, a
 * raw material opens its sources, and crumbs or a tap outside lead back. Bag, gold, hero level and
 * slot together decide which buttons it offers, so tests change one of these and read the panel
 * again. Requests go to the test server, which can refuse them, and the client must then keep its
 * state.
 */
#include "core/messages/PlotEvents.h"
#include "engine/Engine.h"
#include "engine/nodes/Touches.h"
#include "game/campaign/CampaignMessages.h"
#include "game/campaign/views/FightStage.h"
#include "game/hero/upgrade/UpgradeMessages.h"
#include "game/hero/views/TestHeroViews.h"
#include "game/items/lists/ItemListMessages.h"
#include "ui/screens/ViewNode.h"
#include "ui/widgets/QVButton.h"

using testing::ElementsAre;
using testing::HasSubstr;

namespace {

struct RankDialogs : TestHeroViews {
    /// The veteran's Durrik is of rank 3, where recipes are two levels deep.
    void openSlotOfVeteran(const std::string& slot) {
        game.login("veteran");
        openHero("H5");
        open(slot + ".sign");
    }
    bool isEnabled(const std::string& button) {
        // The cast to a reference throws if the part is no QVButton, so a wrong name can't pass
        // for a disabled button.
        return dynamic_cast<QVButton&>(game.part(button)).isEnabled();
    }
    // Joins the held and the needed number into one text such as "0/1", so a single comparison
    // covers both.
    std::string countOf(const std::string& part) {
        return game.text("recipe." + part + ".held") + game.text("recipe." + part + ".need");
    }
    // The point near the screen's edge lies outside the panels. The half second gives the closing
    // time to finish.
    void tapOutside() {
        engine().touches().tap({480, 5});
        game.pass(0.5s);
    }
    static bool isOpen() { return gHeroMgr->getView<HeroRankItem>(); }
};

}  // namespace

TEST_F(RankDialogs, TheListShowsTheRanksInSightAndMarksTheHeros) {
    game.login("veteran");
    openHero("H6");
    open("btnRank");
    EXPECT_TRUE(game.has("rank2.chosen"));
    tapOutside();
    // Pairs of a hero's rank and the number of ranks listed for it: rank 3 sees 8, rank 9 sees 11,
    // and 12 is the end.
    for (const auto& [rank, highest] : {std::pair{3, 8}, {8, 10}, {9, 11}, {10, 11}, {11, 12}, {12, 12}}) {
        gHeroMgr->openView(HeroRankList{rank});
        game.pass(1s);
        // Looks one row beyond the last rank, so a thirteenth row would be counted and fail the
        // test.
        const auto rowsWith = [&](const char* part) {
            std::vector<int> found;
            for (int row = 1; row <= 13; ++row)
                if (game.has(text::of("rank", row, part))) found.push_back(row);
            return found;
        };
        EXPECT_EQ(rowsWith(".badge").size(), highest) << rank;
        EXPECT_THAT(rowsWith(".chosen"), ElementsAre(rank));
        tapOutside();
    }
}

TEST_F(RankDialogs, ANewPlayerWearsAnItemAsTheTutorialLeadsHim) {
    game.login();
    openHero("H1");
    std::vector<std::string> told;
    Vec2 pointedAt;
    // The tutorial points at the button as soon as it hears of the view, so the control must exist
    // and stand in its final place by then. The position is taken inside the listener and compared
    // with the real button later.
    gEvent->addTaskListener<EnterView>(scope, [&](const EnterView& event) {
        if (event.view->getViewId() != "view_HeroRankItemView") return;
        told.push_back("enter");
        pointedAt = control("btn_set")->screenPosition();
    });
    gEvent->addTaskListener<MilitarySet>(scope, [&](const auto&) { told.push_back("set"); });
    gEvent->addTaskListener<ExitView>(scope, [&](const ExitView& event) {
        if (event.view->getViewId() == "view_HeroRankItemView") told.push_back("exit");
    });
    open("slot1.sign");
    EXPECT_EQ(pointedAt, game.part("btnSet").screenPosition());
    EXPECT_EQ(game.text("effect_atk_m.value"), "+75");
    // This item has no recipe, so the panel shows where to get it, with no crumbs and no button
    // for composing all.
    EXPECT_TRUE(game.has("composePanel.stageWay") && !game.has("crumb1") && !game.has("btnRapid"));

    // A refusal leaves the panel open and the item in the bag. It also tells no MilitarySet, which
    // is why "set" appears once below although the button is tapped twice.
    game.server.upset("HeroAction.militarySet", {.refusal = "msg_code_202"});
    open("btnSet");
    EXPECT_TRUE(isOpen() && game.has("prompt"));
    EXPECT_EQ(inBag("MR1_1"), 1);
    open("btnSet");
    EXPECT_FALSE(isOpen() || game.has("slot1.sign"));
    EXPECT_THAT(told, ElementsAre("enter", "set", "exit"));
    expectServerAgrees();
}

TEST_F(RankDialogs, TheButtonFollowsBagLevelAndSlot) {
    openSlotOfVeteran("slot5");
    // Sums up the button and the two level notes in one text, after a moment in which the panel
    // can follow the last change.
    const auto look = [&] {
        game.pass(0.1s);
        return text::of(
            game.has("btnSet") ? game.text("btnSet") + (isEnabled("btnSet") ? " on" : " off") : "none",
            game.has("wearLevel") ? ", level" : "", game.has("tooLow") ? ", too low" : "");
    };
    EXPECT_EQ(look(), "Where to get it off, level");
    // With the item in the bag the button changes its words, but stays off while the hero's level
    // is too low.
    give("MR3_2", 1);
    EXPECT_EQ(look(), "Equip off, too low");
    // The level and the slot are changed in the client's store alone, so this test can't end by
    // comparing with the server.
    gHeroMgr->store.change("H5", [](HeroRecord& hero) { hero.lv = 24; });
    give("MR3_2", 2);
    EXPECT_EQ(look(), "Equip on");
    gHeroMgr->store.change("H5", [](HeroRecord& hero) { hero.military.put(5); });
    give("MR3_2", 1);
    EXPECT_EQ(look(), "none");
    // An empty bag outweighs the filled slot: the look is that of the start again, although slot 5
    // is still marked as worn.
    give("MR3_2", 0);
    EXPECT_EQ(look(), "Where to get it off, level");
    open("composePanel.btnClose");
    EXPECT_FALSE(isOpen());
}

TEST_F(RankDialogs, TheEffectsScrollOnlyWhenTheyDoNotFit) {
    game.login();
    const auto scrolls = [&] {
        gHeroMgr->openView(HeroRankItem{"H1", "MR1_1", 1});
        game.pass(1s);
        // Compares the row's height on the screen before and during the drag. It is read while the
        // finger is still down, so nothing that happens on release can hide the movement.
        const float before = game.box("effect_atk_m").y;
        const Vec2 start = game.box("effectSheet").centre();
        const int finger = engine().touches().press(start);
        for (const float up : {20.f, 40.f, 60.f}) {
            engine().touches().move(finger, start + Vec2{0, up});
            game.pass(0.1s);
        }
        const bool hasMoved = game.box("effect_atk_m").y != before;
        engine().touches().release(finger);
        tapOutside();
        return hasMoved;
    };
    EXPECT_FALSE(scrolls());
    // Swaps in an item with more effects than the sheet can hold. It comes after the first call,
    // which needs the ordinary item that fits.
    const OtherTable table("item", R"({"MR1_1": {"id": "MR1_1", "iconName": "MR1_1", "type": 3,
        "effect": {"atk_m": 1, "atk_p": 2, "def_m": 3, "def_p": 4, "hp": 5, "crit": 0}}})");
    EXPECT_TRUE(scrolls());
}

TEST_F(RankDialogs, ARecipeIsComposedPartByPartOrAllAtOnce) {
    openSlotOfVeteran("slot5");
    // The price includes the missing part: 2000 for MR2_8 and 6000 for the item itself.
    EXPECT_EQ(game.text("gold"), _N(8000).text);
    EXPECT_EQ(countOf("MR2_8") + " " + countOf("MRIT3_2"), "0/1 5/5");
    expectSoundScreen(game);

    // One level down the panel shows the part's own recipe and price, and composing all is offered
    // at the top level alone.
    open("recipe.MR2_8");
    EXPECT_TRUE(game.has("crumb2.chosen") && !game.has("crumb1.chosen") && !game.has("btnRapid"));
    EXPECT_EQ(game.text("gold"), "2000");
    open("recipe.MRIT2_8");
    EXPECT_TRUE(game.has("sources") && !game.has("btnSet"));
    expectSoundScreen(game);
    tapOutside();
    EXPECT_TRUE(!game.has("sources") && game.has("btnSet")) << "closing only goes back";

    const double gold = gUser->getItem("G");
    // One coin below the price of 2000 turns the button off. The old sum is put back because the
    // later checks count from it.
    gUser->setItem("G", 1999);
    EXPECT_FALSE(isEnabled("btnCompose"));
    gUser->setItem("G", gold);
    open("btnCompose");
    // Composing has used up the five materials, so the button is off for want of them and not of
    // gold.
    EXPECT_EQ(countOf("MRIT2_8"), "0/5");
    EXPECT_FALSE(isEnabled("btnCompose"));

    // Going back drops the deeper crumb. The part is now held, so its 2000 no longer belongs to
    // the price.
    open("crumb1");
    EXPECT_FALSE(game.has("crumb2"));
    EXPECT_EQ(countOf("MR2_8") + " " + game.text("gold"), "1/1 " + _N(6000).text);
    open("btnRapid");
    EXPECT_EQ(game.text("count"), "Owned: 1");
    // Both steps together cost as much as the first price promised: 2000 + 6000.
    EXPECT_EQ(gUser->getItem("G"), gold - 8000);
    EXPECT_FALSE(isEnabled("btnRapid"));
    expectServerAgrees("veteran");
}

TEST_F(RankDialogs, TheVeteranWearsWhatHeHasComposed) {
    game.login("veteran");
    openHero("H6");
    // The experience comes first because a slot's item can't be worn below its level. Each step
    // needs the screen that the one before it has left.
    for (const char* step : {"btnAddExp", "EXPH3.touchArea", "btnOk", "slot4.sign", "btnRapid", "btnSet"})
        open(step);
    EXPECT_TRUE(heroOf("H6").military.has(4));
    EXPECT_FALSE(isOpen() || game.has("slot4.sign"));
    expectServerAgrees("veteran");
}

TEST_F(RankDialogs, ComposingAllAsksForGoldButLeavesTheMaterialsToTheServer) {
    openSlotOfVeteran("slot3");
    open("btnRapid");
    // The client sends the request although materials are missing. The server's refusal brings the
    // prompt, and the button stays on.
    EXPECT_EQ(game.server.received("HeroAction.onePointCombine").size(), 1);
    EXPECT_TRUE(game.has("prompt") && isEnabled("btnRapid"));
    EXPECT_EQ(inBag("MR3_18"), 0);

    // Gold is checked before anything is sent: with 5999 the prompt comes from the client and the
    // count of requests stays at 1.
    gUser->setItem("G", 5999);
    game.pass(3s);
    open("btnRapid");
    EXPECT_EQ(game.text("prompt"), _T("res_missing_G").text);
    EXPECT_EQ(game.server.received("HeroAction.onePointCombine").size(), 1);
}

TEST_F(RankDialogs, AMissingMaterialIsFoughtForAndThePlayerComesBackToTheSlot) {
    openSlotOfVeteran("slot3");
    // A battle may bring too few materials, so up to five are fought until five are held. Each
    // return lands on the slot's top recipe, which is why the way down is opened anew every time.
    for (int battles = 0; battles < 5 && inBag("MRIT2_18") < 5; ++battles) {
        open("recipe.MR2_18");
        open("recipe.MRIT2_18");
        open("sources.stageWay");
        fightStage(game, "composePanel");
        // Stops the test at a wrong return, since the next round would look for its parts on
        // another screen.
        ASSERT_EQ(shownHero(), "H5");
        ASSERT_EQ(game.text("levelName"), _T("item_name_MR3_18").text);
    }
    EXPECT_EQ(HeroRanks::getSlot(heroOf("H5"), 3).state, MIT_STATE::NO_ITEM_BUT_COMPOSE);
    // The panel is closed without waiting for its result. The slot's state must still move from
    // composable to owned but too high for the hero's level.
    game.tap("btnRapid");
    tapOutside();
    EXPECT_EQ(HeroRanks::getSlot(heroOf("H5"), 3).state, MIT_STATE::Lv_DISABLED)
        << "booked without the panel";
    expectServerAgrees("veteran");
}

TEST_F(RankDialogs, ASweepThatBringsEnoughLeadsBackToTheRecipe) {
    openSlotOfVeteran("slot3");
    give("MRIT2_18", 1);
    open("recipe.MR2_18");
    open("recipe.MRIT2_18");
    // An unrelated item arrives while the sources are open. The panel must go by the count of its
    // own material, here 1 of 5.
    give("MR1_2", 1);
    game.pass(0.1s);
    EXPECT_FALSE(game.has("prompt")) << "one of five is not enough, whatever else arrives";

    give("MRIT2_18", 4);
    open("sources.stageWay");
    for (int sweeps = 0; sweeps < 5 && inBag("MRIT2_18") < 5; ++sweeps) {
        ASSERT_TRUE(gSceneMgr->getScene().getViewEx<StageDetail>());
        game.tap("sweepOne.btnSweep");
        // The answer alone is awaited, so the prompt is checked at the moment the fifth material
        // is booked.
        answer();
        if (inBag("MRIT2_18") >= 5) EXPECT_EQ(game.text("prompt"), _T("sweep_tips_1").text);
        game.pass(4s);
        tapOutside();
    }
    // With enough in the bag both the stage and the sources are gone, and the recipe that needed
    // the material can be composed.
    EXPECT_FALSE(gSceneMgr->getScene().getViewEx<StageDetail>() || game.has("sources"));
    EXPECT_TRUE(game.has("btnSet") && isEnabled("btnCompose"));
    EXPECT_EQ(game.text("prompt"), _T("sweep_tips_1").text);
}

TEST_F(RankDialogs, TheOlderDialogPromotesAndGoesWithTheResult) {
    game.login();
    // The dialog needs a hero with all slots filled, so H1 is dressed through the action and its
    // answer is awaited first.
    gHeroMgr->ranks.wearMilitarySetAll("H1");
    answer();
    int rank = 0;
    gHeroMgr->openView(
        HeroMilitaryUpgrade{"H1", {scope, [&](const HeroAdvance& to) { rank = to.militaryLv; }}});
    game.pass(1s);
    EXPECT_EQ(game.text("row_atk_m.after"), "7");
    // A value that the promotion doesn't raise gets no row.
    EXPECT_TRUE(game.has("newSkill") && !game.has("row_atk_p") && !game.has("noSkill"));
    EXPECT_EQ(control("btn_quickLvUp_confirm"), &game.part("btnPromote"));
    EXPECT_EQ(control("btn_quickLvUp_close"), &game.part("btnClose"));
    open("btnPromote");
    awaitResult();
    open("btnConfirm");
    EXPECT_EQ(rank, 2);
    EXPECT_FALSE(gHeroMgr->getView<HeroMilitaryUpgrade>());
}
