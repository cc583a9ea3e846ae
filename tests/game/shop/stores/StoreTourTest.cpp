#include "game/shop/stores/StoreGame.h"

/// The fixture holds every count against the server's.
TEST_F(StoreGame, EveryStoreIsReachedFromTheMenuAndSells) {
    own("FS3", 60);
    tap("reduceMore");
    tap("SHOP");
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
