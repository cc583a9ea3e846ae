// The peerage, played by taps.

#include "game/SoundScreen.h"
#include "game/lord/FineryMessages.h"
#include "game/lord/LordGame.h"
#include "game/lord/peerage/PeerageMessages.h"

#include <gtest/gtest.h>

namespace {

class Peers : public testing::Test {
protected:
    void open(const ViewArguments& view) {
        gLordMgr->openView(view);
        game.pass(0.7s);
    }
    // Wraps the JSON as the "info" of a COM_REFRESH_INF message, the form in which the server
    // reports a gain, and then gives the pop-up time to appear.
    void push(const char* info) {
        game.server.pushSide("COM_REFRESH_INF", Data::map({{"info", readJson(info).data}}));
        game.pass(0.7s);
    }

    // googletest builds a new fixture for each test, so no prestige or pop-up is carried from one
    // test to the next.
    LordGame game;
};

}  // namespace

TEST_F(Peers, APieceAtLevelTwentyBringsPrestigeAndAPopUp) {
    // The piece starts at 19, one short of twenty, with plenty of material and gold, so a single
    // strengthening crosses the mark.
    game.onServer([](Data state) {
        state["lord"].set("lv", 90);
        state["lord"]["equip_on"].set("2", readJson(R"({"id": "EQ6_2", "eq_idu": "e1", "streng": 19})").data);
        state["bagView"]["item_list"].set("FS1", 99999);
        state["user_info"]["score"].set("G", 9'999'999);
    });
    game.loginAgain();
    EXPECT_EQ(gLordMgr->getPeerageInfo().peerageLv, 2);
    gLordMgr->forge.doForging("e1", ForgeType::Strengthen);
    game.pass(1s);
    EXPECT_EQ(game.text("message"), "Your lord has risen to Knight!");
    // The two labels are joined without a space: "Knight" is the title reached and "Banneret" the
    // one that follows.
    EXPECT_EQ(game.text("title") + game.text("next"), "KnightBanneret");
    EXPECT_EQ(gLordMgr->getPeerageInfo().peerageLv, 3);
    game.press("btnClose");
    EXPECT_FALSE(gLordMgr->getView<AddPeerageValue>()) << "it comes once";
    open(Peerage{});
    EXPECT_EQ(game.text("total"), "400");
    EXPECT_EQ(game.text("title4.bar"), "400/800");
}

TEST_F(Peers, TwoGainsShowOneAfterTheOther) {
    // Sent without letting time pass, unlike push, so that the second gain arrives close behind.
    // The first leaves the lord at level 2 with 280, the second takes him to 350, past the 300
    // that level 3 needs.
    game.server.pushSide("COM_REFRESH_INF",
                         readJson(R"({"info": {"type": 1, "exp": 280, "add_exp": 30, "lv": 2}})").data);
    push(R"({"type": 1, "exp": 350, "add_exp": 70, "lv": 3})");
    EXPECT_EQ(game.text("message"), "Your lord has gained 30 prestige.");
    game.press("btnClose");
    EXPECT_EQ(game.text("message"), "Your lord has risen to Knight!");
    game.press("btnClose");
    EXPECT_FALSE(gLordMgr->getView<AddPeerageValue>());
}

TEST_F(Peers, AnOpenScreenFollowsWhatIsGained) {
    open(Peerage{});
    EXPECT_EQ(game.text("title2.need") + " " + game.text("title3.bar"), "Reached 250/300");
    // 250 + 650 = 900 passes both 300 and 800, so two titles are gained at once. Numbers written
    // as strings, as in add_exp and show, must be read like plain ones.
    push(R"({"type": 1, "exp": 900, "add_exp": "650", "lv": 4, "show": "1"})");
    EXPECT_EQ(gLordMgr->getPeerageInfo().peerageLv, 3) << "the lower of two titles that were passed";
    EXPECT_TRUE(gLordMgr->getPeerageInfo().isShow);
    game.press("btnClose");
    EXPECT_EQ(game.text("total"), "900");
    EXPECT_EQ(game.text("title4.need"), "Reached");
    EXPECT_EQ(game.text("title5.bar"), "900/1.8k");
    // The mark has moved on to title5, the first one not yet reached.
    EXPECT_TRUE(game.has("title5.choose") && !game.has("title2.choose"));
    // The message has the same shape but type 5 instead of 1, so its 9000 must not touch the
    // total.
    push(R"({"type": 5, "exp": 9000, "add_exp": 8100, "lv": 6, "show": 1})");
    EXPECT_EQ(game.text("total"), "900") << "news of another feature";
    game.press("switchLabel");
    EXPECT_FALSE(gLordMgr->getPeerageInfo().isShow);
    expectSoundScreen(game);
}

TEST_F(Peers, TheShopSellsToTheLordsRank) {
    open(Peerage{});
    game.press("btnShop");
    EXPECT_FALSE(game.has("good1.locked"));
    // Both amounts are read before the purchase, which then has to cost 175 diamonds and bring 5
    // crates.
    const double diamonds = gUser->getItem("D"), crates = inBag("RES2");
    game.press("good1.btnBuy");
    EXPECT_EQ(gUser->getItem("D"), diamonds - 175);
    EXPECT_EQ(inBag("RES2"), crates + 5);
    // The reward and the shop are removed before the shop is opened again on another page, so that
    // the names looked up below belong to the new one.
    gLordMgr->removeView<GainReward>();
    gLordMgr->removeView<PeerageShop>();
    open(PeerageShop{1});
    EXPECT_EQ(game.text("good7.locked"), "From Squire on");
    game.press("good7.btnBuy");
    EXPECT_EQ(game.text("prompt"), "From Squire on");
    // The one request is that of good1. The tap on the locked good7 was answered by the client
    // alone.
    EXPECT_EQ(game.server.received("LordAction.nobilityShopping").size(), 1u);
    expectSoundScreen(game);
}
