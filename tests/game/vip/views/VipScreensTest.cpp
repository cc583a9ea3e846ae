/*
 * Plays through the VIP screens as a player would, by tapping parts by name and reading their
 * texts. The fixture's helpers let a second pass after each action, so that answers and movements
 * are done before the next check. Where a screen depends on a state that is hard to reach by
 * tapping, the test edits the server's world first and then logs in or asks for the data again.
 * Level-up congratulations wait until the VIP pages are closed, which is why several tests close
 * pages before they look for them.
 */
#include "core/language/LangManager.h"
#include "engine/Engine.h"
#include "engine/nodes/Touches.h"
#include "game/SoundScreen.h"
#include "game/TestGame.h"
#include "game/VainRestart.h"
#include "game/items/UserItemMgr.h"
#include "game/redtips/RedTips.h"
#include "game/shop/ShopMessages.h"
#include "game/vip/VipMgr.h"
#include "game/vip/VipViewMessages.h"

#include <gtest/gtest.h>

namespace {

class VipScreens : public testing::Test {
protected:
    void tap(const std::string& part) {
        game.tap(part);
        game.pass(1s);
    }
    // For views that any tap closes or moves on; the point itself has no meaning.
    void tapAnywhere() {
        engine().touches().tap({300, 300});
        game.pass(1s);
    }
    // Goes straight to a view, past the buttons that lead there.
    void open(const ViewArguments& view) {
        gVipMgr->openView(view);
        game.pass(1s);
    }
    void look(const char* name) { expectSoundScreen(game, name); }

    TestGame game;
};

}  // namespace

TEST_F(VipScreens, ThePlayerTurnsVipOnGainsALevelAndTakesItsGift) {
    game.login();
    tap("vip");
    EXPECT_EQ(game.text("state"), "Not active");
    tap("tabEffect");
    look("privileges");
    tap("btnRight");
    tap("tabVip");

    tap("btnActivate");
    tap("VIPA1.btnUse");
    tap("tabPoints");
    tap("VIPC3.btnUse");
    EXPECT_EQ(game.text("VIPC3.icon"), "") << "that was the last one";
    game.pass(3s);  // until the prompt is gone
    look("items");
    tap("btnClose");
    EXPECT_EQ(game.text("state"), "Active");
    EXPECT_EQ(game.text("score"), "Your points: 1700");
    look("running");
    // The level was gained two pages deeper, but its congratulation appears only now that the last
    // VIP page closes.
    tap("btnClose");
    EXPECT_EQ(game.text("now"), "Lv.3");
    look("levelUp");
    tapAnywhere();
    EXPECT_FALSE(gVipMgr->getView<VipLvup>());

    tap("vip");
    tap("btnGift");
    tap("level3.button");
    look("gift");
    game.pass(3s);
    EXPECT_EQ(gItemMgr->getItemById("TRANSFER_RANDOM"), 2);
    tap("level1.button");
    EXPECT_EQ(game.server.received("FeedAction.getVipGift").size(), 2u) << "one for each tap";
    // Jumps exactly to the end of the VIP time. The gift of level 2, not taken so far, can then no
    // longer be fetched and its button offers activation instead.
    game.clock.pass(gVipMgr->getVipTimeLeft());
    game.pass(1s);
    EXPECT_EQ(game.text("level2.button"), _T("word_activation").text);
}

TEST_F(VipScreens, DiamondsBuyPointsForTwoLevelsAtOnce) {
    game.login();
    // The diamonds are set on both sides: the server pays from its own record, while the client
    // shows and checks the one in gUser.
    game.server.with([](localserver::World& world) {
        for (auto& [token, account] : world.accounts) account.state["user_info"]["score"].set("D", 10000);
    });
    gUser->setItem("D", 10000);
    tap("vip");
    tap("btnPoints");
    tap("VIPC4.btnUse");
    look("buyPoints");
    tap("btn1");
    // The item costs 10000 - 2500 = 7500 diamonds. It is used as it is bought, so none of it stays
    // in the bag.
    EXPECT_EQ(gUser->getItem("D"), 2500);
    EXPECT_EQ(gItemMgr->getItemById("VIPC4"), 0);
    game.pass(3s);
    tap("btnClose");
    tap("btnClose");
    // Each level gained gets its own congratulation, lowest first, and a tap leads to the next
    // one.
    for (const char* level : {"Lv.3", "Lv.4"}) {
        EXPECT_EQ(game.text("now"), level);
        tapAnywhere();
    }
    EXPECT_FALSE(gVipMgr->getView<VipLvup>());
}

TEST_F(VipScreens, ALevelThatThereIsntCongratulatesOnThoseThatThereAre) {
    game.login();
    tap("vip");
    // Two billion still fits into an int of 32 bits, so the number arrives unchanged, and only the
    // table of levels can bound the congratulations.
    gUser->updateVipInfos(Data::map({{"vip_lv", 2000000000}}));
    tap("btnClose");
    EXPECT_TRUE(gVipMgr->getView<VipLvup>());
}

TEST_F(VipScreens, TheFirstLoginOfADayGreetsThePlayerOnce) {
    game.login("patron");
    EXPECT_FALSE(gVipMgr->getView<VipLoginReward>());
    game.clock.pass(86400);
    game.pass(2s);  // the open game sees the day begin
    game.restart();
    game.login("patron");
    game.pass(1s);
    EXPECT_EQ(game.text("points"), "+850 VIP points");
    look("login");
    tapAnywhere();
    EXPECT_FALSE(gVipMgr->getView<VipLoginReward>());
    // Another login on the same day isn't the first one any more, so the greeting must not come
    // back.
    game.login("patron");
    game.pass(1s);
    EXPECT_FALSE(gVipMgr->getView<VipLoginReward>());
}

TEST_F(VipScreens, ALoginThatRaisesTheLevelTellsThePointsThatItBrought) {
    game.login();
    // With 1400 points, the 170 of the next login make 1570, enough for level 3.
    game.server.with([](localserver::World& world) {
        for (auto& [token, account] : world.accounts) account.state["user_info"].set("vip_score", 1400);
    });
    game.clock.pass(86400);
    game.restart();
    game.login();
    game.pass(1s);
    EXPECT_EQ(gVipMgr->getVipLv(), 3);
    // The greeting has to name the points that this login brought, not those that the new level
    // promises for the next one.
    EXPECT_EQ(game.text("points"), "+170 VIP points");
}

TEST_F(VipScreens, ATakenSuperVipRewardMovesToTheEnd) {
    game.login("patron");
    open(SVipTab{});
    // The y axis points upwards, so the greater y is the upper row.
    const auto isAbove = [this](const char* upper, const char* lower) {
        return game.part(upper).position().y > game.part(lower).position().y;
    };
    EXPECT_TRUE(isAbove("level2", "level3"));
    look("super");
    tap("level2.button");
    game.pass(3s);
    // The patron's super level is 3, so level 17 is out of reach. The taken reward sinks even
    // below such rows.
    EXPECT_TRUE(isAbove("level3", "level17"));
    EXPECT_TRUE(isAbove("level17", "level2"));
}

TEST_F(VipScreens, TheArrowsSlideThroughTheLevels) {
    game.login();
    open(VipMain{});
    // game.tap doesn't wait, unlike the fixture's tap, so the second tap falls into the movement
    // that the first one started.
    game.tap("btnRight");
    game.tap("btnRight");  // while the columns slide
    game.pass(1s);
    EXPECT_EQ(game.text("leftHeading.caption"), "VIP 3 Privileges");
    look("main");
    // Three steps lead from level 3 to level 0; the fourth tap shows that the columns stop there.
    for (int i = 0; i < 4; ++i) tap("btnLeft");
    EXPECT_EQ(game.text("leftHeading.caption"), "VIP 0 Privileges");
}

TEST_F(VipScreens, WhicheverCardThePlayerPicksShowsThePrizeOfTheServer) {
    constexpr auto lottery = "FeedAction.vipLottery";
    restartInVain(game, lottery);
    game.login();
    game.server.with([](localserver::World& world) {
        for (auto& [token, account] : world.accounts) account.state["more"]["vip"].set("draws", 1);
        // With weight 1 for FS2 and 0 for the others, the draw has a single possible result. The
        // copy of prize still refers to the server's record, so set changes the world itself.
        for (const Data& prize : world.shared["vipLottery"]["1"].values())
            Data(prize).set("weight", int(prize["item_id"].text() == "FS2"));
    });
    const double before = gItemMgr->getItemById("FS2");
    // The draw was added on the server without the client's knowledge, so the client has to ask.
    gVipMgr->requestVipGiftData();
    game.pass(1s);
    EXPECT_TRUE(gVipMgr->bolCanLottery());
    EXPECT_EQ(gRedTips->welfare.vipGift.get(), gRedTips->welfare.vip_reward.get()) << "no button leads there";
    // The second pass gives the shuffling time to end before a card is picked.
    const auto openShuffled = [&] {
        open(VipLottery{});
        tap("btnShuffle");
        game.pass(1s);
    };
    openShuffled();
    // The first pick gets answers that can't be read. The player must still be able to leave and
    // pick again.
    game.server.upset(lottery, {.refusal = "unread", .garbled = true}, 3);
    tap("card1");
    tap("btnClose");
    EXPECT_FALSE(game.has("btnShuffle")) << "a draw without an answer doesn't hold him";
    openShuffled();
    look("shuffled");
    tap("card1");
    look("drawn");
    game.pass(3s);
    // Both attempts together bring one prize of five and leave no draw.
    EXPECT_EQ(gItemMgr->getItemById("FS2"), before + 5);
    EXPECT_FALSE(gVipMgr->bolCanLottery());
}
