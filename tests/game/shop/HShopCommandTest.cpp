/*
 * Buys from two shops through the proxy and compares goods, coins and diamonds after the answers.
 */
#include "game/shop/HShopCommand.h"

#include "game/items/UserItemMgr.h"
#include "game/shop/ShopMessages.h"
#include "net/TestPlayer.h"

#include <gtest/gtest.h>

TEST(Shop, SellsForDiamondsAndForItsOwnCoins) {
    TestPlayer player("veteran");
    player.with([](Data& state) {
        state["user_info"]["score"].set("D", 5000);
        state["bagView"]["item_list"].set("FS3", 40);
    });
    // The same 40 coins as in the state above, so that both start from one number.
    gItemMgr->setItem("FS3", 40);
    const auto stones = gItemMgr->getItemById("HS1");
    const auto& proxy = *_GPHP<HShopProxy>();
    proxy.requestBuyItem(4, 2);  // SR1 for 1300 each
    proxy.requestBuyDailyItem(1, Daily_Shop_Buy::DiamondsAndCoins);
    player.pass(0.5);
    EXPECT_EQ(gItemMgr->getItemById("SR1"), 3);
    EXPECT_EQ(gItemMgr->getItemById("HS1"), stones + 50);
    EXPECT_EQ(gItemMgr->getItemById("FS3"), 29);
    // 5000 less 2600 and 560 leaves 1840 diamonds; the coins fell by 11, from 40 to 29.
    EXPECT_EQ(gUser->getItem("D"), 5000 - 2 * 1300 - 560);
    EXPECT_EQ(_GPHC<HShopCommand>()->dailyShopData()["buy_arr"]["1"]["2"].whole(), 1);
}
