/*
 * These tests take H1 through his military ranks: composing items, wearing them, and being
 * promoted once all five slots are filled. Each action goes through gHeroMgr->ranks to the local
 * server, and answer() lets the reply arrive before slots, dots and offers are read. startAtRank
 * prepares a later rank on the server, which the client learns at the new login. Tests that spend
 * something end with expectServerAgrees, which compares what the client has booked with a fresh
 * login.
 */
#include "core/messages/Questions.h"
#include "game/gifts/FloatTipMessages.h"
#include "game/hero/RankRecipes.h"
#include "game/hero/TestHeroes.h"

using testing::ElementsAre;
using testing::Pair;
using Offer = HeroRanks::Offer;

namespace {

struct HeroRanksTest : TestHeroes {
    HeroRanksTest() { game.login(); }

    /// A new login in which H1 has this rank, and neither the lord's level nor gold holds him back.
    void startAtRank(int rank, bool wearsAll = false) {
        // Data is passed and copied by value here, yet it refers to the server's own state, so
        // setting fields on hero and slot changes the account. State 4 is a worn slot, and 1
        // leaves the client to work out what can be done with it.
        onServer([&](Data state) {
            state["lord"].set("lv", 30);
            state["user_info"]["score"].set("G", 5000);
            Data hero = state["heroView"]["had"]["H1"];
            hero.set("military_lv", rank);
            for (Data slot : hero["military"].values()) slot.set("state", wearsAll ? 4 : 1);
        });
        loginAgain();
    }
    static Offer offerOf(const char* id) { return HeroRanks::getMilitaryStateByHIdu(heroOf(id)); }
};

}  // namespace

// Follows one hero from the offer to wear all, through the promotion, to the skill that rank 2
// opens at level 1. The dots of the other heroes must follow too, because all draw on the same
// bag.
TEST_F(HeroRanksTest, WearingAllLeadsToThePromotionAndItsSkill) {
    EXPECT_EQ(offerOf("H1"), Offer::WearAll);
    EXPECT_EQ(offerOf("H2"), Offer::Nothing) << "two wearable slots are too few";
    std::vector<std::string> floated;
    // Connected before the wearing, as the lines are sent only once, when the items are put on.
    gHeroMgr->events.flutter.connect(scope, [&](const auto& lines) {
        for (const Finished& line : lines) floated.push_back(line.text);
    });
    gHeroMgr->ranks.wearMilitarySetAll("H1");
    answer();
    EXPECT_THAT(floated, testing::Contains("Health + 120")) << "of two items together";
    EXPECT_EQ(offerOf("H1"), Offer::RankUp);
    EXPECT_EQ(tipsOf("H1").advancedMilitary.get(), 1);
    EXPECT_EQ(tipsOf("H3").totalNums.get(), 0) << "the items that he could have worn are gone";

    gHeroMgr->ranks.upgradeMilitary("H1");
    answer();
    EXPECT_EQ(heroOf("H1").military_lv, 2);
    EXPECT_EQ(heroOf("H1").getSkillLv("SK501_H1"), 1);
    EXPECT_EQ(tipsOf("H1").totalNums.get(), 0);
    expectServerAgrees();
}

// Follows slot 5 in order: too few parts, enough parts, item made but hero too low, wearable,
// worn. Each step needs the one before it.
TEST_F(HeroRanksTest, ASlotGoesThroughAllItsStates) {
    startAtRank(2);
    // The dot must be lit in the wearable state alone. Slots count from 1 and the dots from 0, so
    // slot 5 is equip[4].
    const auto expectSlot = [](MIT_STATE state) {
        EXPECT_EQ(HeroRanks::getSlot(heroOf("H1"), 5).state, state);
        EXPECT_EQ(tipsOf("H1").equip[4].get(), state == MIT_STATE::CAN_USER) << int(state);
    };
    give("MRIT2_5", 4);
    expectSlot(MIT_STATE::NO_ITEM);
    give("MRIT2_5", 6);
    expectSlot(MIT_STATE::NO_ITEM_BUT_COMPOSE);
    gHeroMgr->ranks.combineMilitary("MR2_5");
    answer();
    expectSlot(MIT_STATE::Lv_DISABLED);
    // Wearing is tried while the hero's level is too low; the slot must stay as it was and the
    // item must not be lost, since it is worn further down.
    gHeroMgr->ranks.militarySet("H1", "MR2_5", 5);
    answer();
    expectSlot(MIT_STATE::Lv_DISABLED);
    gHeroMgr->actions.lvUpByExpItem("H1", {"EXPH3", 4, hero::previewExp(heroOf("H1"), "EXPH3", 4)});
    answer();
    expectSlot(MIT_STATE::CAN_USER);
    gHeroMgr->ranks.militarySet("H1", "MR2_5", 5);
    answer();
    expectSlot(MIT_STATE::HAS_USER);
    expectServerAgrees();
}

TEST_F(HeroRanksTest, ComposingWalksDownTheRecipeAndUsesWhatThereIs) {
    // MR3_4 is one MR2_8 and five MRIT3_4; MR2_8 is one MR1_8 and five MRIT2_8.
    for (const auto& [item, count] : {std::pair("MR2_8", 1), {"MRIT3_4", 15}, {"MR1_8", 2}, {"MRIT2_8", 9}})
        give(item, count);
    // Three pieces need three MR2_8 and 15 MRIT3_4. One MR2_8 is there, so two more must be made
    // from two MR1_8 and ten MRIT2_8. Nine of these are one too few, but the price is worked out
    // all the same.
    EXPECT_THAT(hero::setComposeItem("MR3_4", 3), testing::FieldsAre(false, 16000, testing::_));
    give("MRIT2_8", 11);
    // Of the eleven MRIT2_8 only ten are used. The list names the finished MR2_8 first and then
    // the parts for the two that are missing.
    EXPECT_THAT(hero::setComposeItem("MR3_4", 3),
                testing::FieldsAre(true, 16000,
                                   ElementsAre(Pair("MR2_8", 1), Pair("MR1_8", 2), Pair("MRIT2_8", 10),
                                               Pair("MRIT3_4", 15))));
    EXPECT_TRUE(hero::bolComposeItem2("MR3_4"));
    EXPECT_FALSE(hero::bolComposeItem2("MR3_4", 2));

    onServer([](Data state) { state["user_info"]["score"].set("G", 20000); });
    gHeroMgr->ranks.onePointCombine("MR3_4", 3);
    answer();
    EXPECT_EQ(inBag("MR3_4"), 3);
    // What remains of the server's 20000 after the price of 16000.
    EXPECT_EQ(gUser->getItem("G"), 4000);
    EXPECT_FALSE(game.server.received("HeroAction.onePointCombine").at(0).has("in_com"));
    expectServerAgrees();
}

TEST_F(HeroRanksTest, TheLastPromotionsNameTheRanksAheadAndEndAtTheTop) {
    std::string tip;
    int refusals = 0;
    // Called again after each startAtRank, because that restarts the game.
    const auto hearTips = [&] {
        gQuestions->obey<ShowFloatMsgTip>(scope, [&](const auto& shown) { tip = shown.text1.text(); });
    };
    // The tip may only come after the button: three seconds into the reveal it must still be
    // empty. A test that calls this twice has to clear the tip in between.
    const auto confirm = [&] {
        game.pass(3s);
        EXPECT_EQ(tip, "") << "it would hide what the hero has gained";
        game.tap("btnConfirm");
    };
    startAtRank(7, true);
    hearTips();
    gHeroMgr->ranks.upgradeMilitary("H1");
    confirm();
    EXPECT_THAT(tip, testing::EndsWith("Colonel, General"));

    startAtRank(10, true);
    hearTips();
    tip.clear();
    gHeroMgr->ranks.upgradeMilitary("H1");
    confirm();
    gHeroMgr->ranks.upgradeMilitary("H1", {.refused = {scope, [&] { ++refusals; }}});
    answer();
    EXPECT_THAT(tip, testing::EndsWith("Warlord"));
    EXPECT_EQ(refusals, 1);

    // Rank 12 is the top, so even five worn items lead to no offer and no dot.
    startAtRank(12, true);
    EXPECT_EQ(offerOf("H1"), Offer::Nothing);
    EXPECT_EQ(tipsOf("H1").totalNums.get(), 0);
}
