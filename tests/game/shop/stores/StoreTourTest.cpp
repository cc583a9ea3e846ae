/*
 * Walks through the stores by their tabs, buys once in each and taps the refresh buttons in quick
 * succession. The first test asks the screen whether something was sold, the second counts the
 * requests that reached the server.
 */
#include "game/Finger.h"
#include "game/shop/stores/StoreGame.h"
#include "ui/prompts/PromptMarks.h"

/// The fixture holds every count against the server's.
TEST_F(StoreGame, EveryStoreIsReachedFromTheMenuAndSells) {
    own("FS3", 60);
    tap("reduceMore");
    tap("SHOP");
    // A sum of diamonds and "SF", so that a purchase lowers it whichever of the two a store takes.
    const auto money = [] { return gUser->getItem("D") + gItemMgr->getItemById("SF"); };
    for (const auto& [store, button] : {std::pair{"DAILYSTORE", "btnBuy"},
                                        {"HEROSTORE", "btnBuy"},
                                        {"STONESTORE", "btnBuy"},
                                        {"MESTERYSTORE", "good0.btnBuy"}}) {
        tap(std::string("tab") + store);
        const double before = money();
        tap(button);
        tap("btn1");
        EXPECT_LT(money(), before) << store;
    }
}

TEST_F(StoreGame, ADoubleTapRefreshesAStoreOnce) {
    // With this mark the mystery store refreshes without its question, so a tap sends the request
    // directly as in the other stores.
    gPromptMarks->addPromtKey("mys_refresh_no_promt");
    for (const auto& [store, action] : {std::pair{"DAILYSTORE", "ShopAction.dailyDealRefresh"},
                                        {"HEROSTORE", "ShopAction.heroStoreRefresh"},
                                        {"MESTERYSTORE", "FeedAction.refreshMysList"}}) {
        SCOPED_TRACE(store);
        open(1);
        tap(std::string("tab") + store);
        // The place is kept from before the taps, so the second one lands on the same spot
        // whatever the first has changed on the screen.
        const Vec2 button = game.box("btnRefresh").centre();
        for (int taps = 0; taps < 2; ++taps) fingerTap(game, button, 0.3s);
        EXPECT_EQ(game.server.received(action).size(), 1u);
        fingerTap(game, button, 0.3s);
        EXPECT_EQ(game.server.received(action).size(), 2u) << "a later tap is meant";
        gSceneMgr->getScene().removeView<Store>();
    }
}
