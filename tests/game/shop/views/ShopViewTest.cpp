/*
 * Buys in the diamond shop, by its window and by direct requests, and compares prices and stock
 * with what the server takes and allows.
 */
#include "core/language/LangManager.h"
#include "game/platform/TestStore.h"
#include "game/shop/HShopCommand.h"
#include "game/shop/ShopTables.h"
#include "game/shop/stores/StoreGame.h"
#include "net/ProxyManager.h"

class ShopScreen : public StoreGame {
protected:
    std::size_t requests() { return game.server.received("ShopAction.buyDiamondItem").size(); }
};

TEST_F(ShopScreen, SellsAsManyAsThePlayerCanPay) {
    // 105 diamonds at 20 apiece: one step of the slider makes it two for 40, which leaves 65.
    own("D", 105);
    tap("DIAMOND");
    tap("goods_IC.btnBuy");
    tap("sliderPlace.btnAdd");
    EXPECT_EQ(game.text("priceLine.price"), "40");
    tap("btnOk");
    game.pass(5s);
    EXPECT_EQ(game.text("goods_IC.owned"), "You have: 2");
    EXPECT_EQ(game.text("frame.diamonds"), "65");

    // One diamond short of a single piece, so the price stays at 0. The button then closes the
    // window without a request, and the count remains at the one from before.
    own("D", 19);
    tap("goods_IC.btnBuy");
    EXPECT_EQ(game.text("priceLine.price"), "0");
    tap("btnOk");
    EXPECT_FALSE(game.has("btnOk"));
    EXPECT_EQ(requests(), 1);
    for (const char* tab : {"resourcesBtn", "accelerateBtn", "battleBtn", "saleBtn"}) {
        tap(tab);
        expectSoundScreen(game);
    }
}

TEST_F(ShopScreen, OnlyALeaderSeesAndBuysWhatIsForLeaders) {
    EXPECT_EQ(getDataByPage(1, true).size(), 36);
    const auto rows = getDataByPage(1, false);
    // Two rows fewer than a leader sees.
    EXPECT_EQ(rows.size(), 34);
    EXPECT_EQ(diamondShop()[rows.back()].item, "HSBOX1");

    constexpr int leadersGood = 11;
    // Sent past the screen, as the server has to refuse the good on its own account.
    _GPHP<HShopProxy>()->requestBuyItem(leadersGood, 1);
    game.pass(1s);
    EXPECT_EQ(game.text("prompt"), _T("word_notAllowed").text);
}

TEST(PartnerShop, ItsPricesAreThoseOfTheServer) {
    TestStore game("ZINTPasko");
    game.login();
    constexpr int points = 16;
    EXPECT_EQ(diamondShop()[points].need_diamond, 180) << "200 elsewhere";
    const double before = gUser->getItem("D");
    _GPHP<HShopProxy>()->requestBuyItem(points, 1);
    game.pass(1s);
    // The price in the table is what is shown, and this is what the server takes; in this edition
    // the two must agree on 180.
    EXPECT_EQ(gUser->getItem("D"), before - 180);
}
