/*
 * Checks how the client's bag and currencies follow the server, through answers to requests and
 * through messages the server pushes by itself. Most tests run a TestPlayer, whose server can be
 * told to answer late and who records the notifications sent. Time moves only with pass(), so an
 * answer or a push is booked during the pass() after it. The last test needs a full TestGame,
 * because it looks at what is drawn.
 */
#include "game/items/HItemsCommand.h"

#include "game/TestGame.h"
#include "game/hud/HudMessages.h"
#include "game/items/ItemsMessages.h"
#include "game/items/UserItemMgr.h"
#include "game/research/HTechnologyCommand.h"
#include "game/shop/payment/PaymentMessages.h"
#include "game/wall/WallMessages.h"
#include "net/TestPlayer.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

using testing::Contains;
using testing::ElementsAre;

TEST(Bag, KeepsNoEmptyEntriesAndNoMoney) {
    TestPlayer player;
    EXPECT_EQ(gItemMgr->getItemById("EXPH3"), 12);
    // Taking 12 from 12 leaves zero, and a zero count must remove the key rather than stay as an
    // entry.
    gItemMgr->addItem("EXPH3", -12);
    EXPECT_FALSE(gUser->getModuleData("bagItemList").has("EXPH3"));
    // Eight are more than the bag holds, so this also covers a removal that would go below zero.
    gItemMgr->removeItem("PW2", 8);
    EXPECT_FALSE(gUser->getModuleData("bagItemList").has("PW2"));
    gItemMgr->addItem("D", 100);
    EXPECT_EQ(gItemMgr->getItemById("D"), 0);
}

TEST(Items, CountsOfAnAnswerAreThereOnceAndTwoPurchasesHoldTheMask) {
    TestPlayer player;
    const auto& proxy = *_GPHP<HItemsProxy>();
    const double diamonds = gUser->getItem("D");
    // The answers come after one and two seconds. At 1.5 only the first potion is booked, and the
    // mask must stay for the request still open; at 2.5 both are in and it lifts.
    player.server.upset("Buy_Item_By_Diamond", {.late = 1});
    proxy.requestBuyItem("PW2", 1);
    player.server.upset("Buy_Item_By_Diamond", {.late = 2});
    proxy.requestBuyItem("PW2", 1);
    player.pass(1.5);
    EXPECT_EQ(gItemMgr->getItemById("PW2"), 4);
    EXPECT_TRUE(player.isMasked());
    player.pass(1);
    EXPECT_EQ(gItemMgr->getItemById("PW2"), 5);
    // The two potions differ in price: 200 for the first and 300 for the second.
    EXPECT_EQ(gUser->getItem("D"), diamonds - 500);
    EXPECT_FALSE(player.isMasked());
}

TEST(Items, SpeedingUpTheResearchMovesItsEnd) {
    TestPlayer player;
    player.hear<UPDATE_QUEUE_VIEW, SC_USE_ITEM, SC_CITY_WALL_DATA>();
    const auto& technology = *_GPHC<HTechnologyCommand>();
    const double end = technology.getData().technologyQueue.at("TCD1").endTime;
    const Use_All_Item use{.itemId = "SPD3", .itemNum = 1, .isDiamond = 2, .object = technology.getIdu()};
    _GPHP<HItemsProxy>()->requestUseItem(use);
    player.pass(0.2);
    // One item brings the end 600 seconds nearer.
    EXPECT_EQ(technology.getData().technologyQueue.at("TCD1").endTime, end - 600);
    EXPECT_THAT(player.heard(), ElementsAre("UPDATE_QUEUE_VIEW", "SC_USE_ITEM", "SC_CITY_WALL_DATA"));
    player.pass(5);
    // The second use leaves so little time that the research finishes within the next 1.2 seconds
    // and its queue entry goes.
    _GPHP<HItemsProxy>()->requestUseItem(use);
    player.pass(1.2);
    EXPECT_TRUE(technology.getData().technologyQueue.empty()) << "it is over";
}

TEST(Items, TheGateTellsPresentCounts) {
    TestPlayer player;
    player.hear<REFRESH_PAYMENT_VIEW>();
    const auto item = [](const char* id, int num, int diff) {
        return Data::map({{"itemId", id}, {"num", num}, {"diff", diff}});
    };
    // The client must take num as the new count and not add diff: diamonds become 120, and PW2 at
    // 0 leaves the bag.
    player.server.push("Ack_Item_Num",
                       Data::map({{"resItem", Data::list({item("D", 120, 20), item("PW2", 0, -3)})}}));
    player.pass(0.5);
    EXPECT_EQ(gUser->getItem("D"), 120);
    EXPECT_FALSE(gUser->getModuleData("bagItemList").has("PW2"));

    std::optional<AnswerTime> before;
    // Keeps the time of an answer that arrives before the push of nine potions, so that a gain can
    // be booked later as of that moment.
    gNetwork->request(gItemMgr->scope(), Request_Bag_Item{},
                      [&](const auto&) { before = gNetwork->counts.answerTime(); });
    player.pass(0.5);
    player.server.push("Ack_Item_Num", Data::map({{"resItem", Data::list({item("PW2", 9, 9)})}}));
    player.pass(0.5);
    // The five belong to a time before the pushed count, which already covers them. Adding them
    // again would give 14 instead of 9.
    gNetwork->counts.bookAsOf(before, [] { gItemMgr->addItem("PW2", 5); });
    EXPECT_EQ(gItemMgr->getItemById("PW2"), 9) << "with what had come before";

    gProxyManager->setPurchasePending(true);
    player.server.push("Ack_Purchase_Success", Data::map({{"msg", R"({"info":{"money":{"D":620}}})"}}));
    player.pass(0.5);
    EXPECT_EQ(gUser->getItem("D"), 620);
    EXPECT_THAT(player.heard(), Contains("REFRESH_PAYMENT_VIEW"));
}

TEST(Items, AResourceFromTheBagFliesToItsCounter) {
    TestGame game;
    game.login();
    game.pass(3s);
    const double food = gUser->getItem("R");
    _GPHP<HItemsProxy>()->requestUseItem({.itemId = "RESR1", .itemNum = 1, .isDiamond = 1});
    game.pass(0.2s);
    EXPECT_GT(gUser->getItem("R"), food);
    // The flying label shows the new total, not the amount gained.
    EXPECT_EQ(game.text("gain"), _N(gUser->getItem("R")).text);
    game.pass(0.5s);
    EXPECT_FALSE(game.has("gain"));
}
