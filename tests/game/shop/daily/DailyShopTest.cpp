/*
 * Plays the daily shop on its own page and on the last page of the diamond shop. Both show the
 * offers of one manager, so a purchase or a refresh on one has to be seen on the other. Further
 * tests cover the way to more money for a player who has too little, and feed answers straight
 * into the manager.
 */
#include "game/shop/daily/DailyShopMgr.h"

#include "core/language/LangManager.h"
#include "game/shop/stores/StoreGame.h"
#include "ui/screens/NotificationCenter.h"

#include <gmock/gmock.h>

using testing::HasSubstr;

class DailyShopTest : public StoreGame {
protected:
    DailyShopTest() { own("FS3", 60); }

    // Builds a part name from the good's id and the way to pay: with id 7 at place 0, way 2 gives
    // "offer7_2". Way 1 asks for diamonds alone, way 2 for FS3 coins too. Places count from 0, and
    // at() throws beyond the list.
    static std::string card(int place, int way) {
        return text::of("offer", gDailyShopMgr->shop()->list.at(place), "_", way);
    }
    void openLastPageOfDiamondShop() {
        // The open store goes first, so that the cards tapped next are those of the diamond shop.
        gSceneMgr->getScene().removeView<Store>();
        _GSN(SHOW_SHOP_VIEW{.index = 5});
        game.pass(1s);
    }
};

TEST_F(DailyShopTest, TwoPagesSellTheSameOffersAndShareTheRefreshes) {
    open(1);
    tap("btnRefresh");
    tap("btnRefresh");
    // Copied after the refreshes, which may change the goods. The two ways of a good stand side by
    // side in offers(), so index 1 is the card (0, 2) bought below.
    const DailyOffer offer = gDailyShopMgr->offers().at(1);
    const double before = gUser->getItem(offer.good().item);
    tap(card(0, 2) + ".btnBuy");
    tap("btn1");
    EXPECT_EQ(gUser->getItem(offer.good().item), before + offer.good().num);
    EXPECT_EQ(game.text("countFS3"), text::of(60 - offer.price().at(1).second));
    EXPECT_FALSE(isEnabled(card(0, 2) + ".btnBuy"));
    EXPECT_TRUE(isEnabled(card(0, 1) + ".btnBuy"));
    expectSoundScreen(game);

    openLastPageOfDiamondShop();
    EXPECT_FALSE(isEnabled(card(0, 2) + ".btnBuy"));
    tap(card(1, 1) + ".btnBuy");
    tap("btn1");
    EXPECT_FALSE(isEnabled(card(1, 1) + ".btnBuy"));
    expectSoundScreen(game);
    _GSN(REMOVE_SHOP_VIEW{});
    open(1);
    EXPECT_FALSE(isEnabled(card(1, 1) + ".btnBuy"));

    openLastPageOfDiamondShop();
    // Two refreshes on the first page and three here use up the five that both pages share.
    for (int left = 3; left > 0; --left) tap("btnRefresh");
    EXPECT_EQ(game.text("btnRefresh"), "Refresh (0)");
    EXPECT_FALSE(isEnabled("btnRefresh"));
    // The button is disabled now, so the manager is called directly to get the refusal shown.
    gDailyShopMgr->refreshStore();
    game.pass(1s);
    EXPECT_EQ(game.text("prompt"), _T("word_notAllowed").text);
}

TEST_F(DailyShopTest, WhoHasTooLittleIsLedToMoreAndBuysThen) {
    open(1);
    own("FS3", 0);
    tap(card(0, 2) + ".btnBuy");
    EXPECT_THAT(game.tree(), HasSubstr(_T("fashion_buy_tips1").text));
    tap("btnCancel");
    own("D", 10);
    tap(card(0, 1) + ".btnBuy");
    EXPECT_THAT(game.tree(), HasSubstr(_T("word_diamondsIn").text));
    // Neither attempt so far has sent a purchase; the lack was noticed before.
    EXPECT_TRUE(game.server.received("ShopAction.dailyDealBuy").empty());

    tap("btnOk");
    tap("charge_4.btnBuy");
    game.pass(5s);
    // Closes the payment screen, so that the card of the shop is reached again.
    gSceneMgr->getScene().removeView<ChargeMain>();
    tap(card(0, 1) + ".btnBuy");
    tap("btn1");
    EXPECT_FALSE(isEnabled(card(0, 1) + ".btnBuy"));

    openLastPageOfDiamondShop();
    own("D", 10);
    tap(card(1, 1) + ".btnBuy");
    tap("btn1");
    EXPECT_TRUE(game.has("package_101")) << "the diamond shop leads to the payment screen";
}

TEST_F(DailyShopTest, AnAnswerWithoutAListStillBringsTheGood) {
    open(1);
    const DailyOffer offer = gDailyShopMgr->offers().front();
    const double before = gUser->getItem(offer.good().item);
    const Daily_Shop_Buy asked{offer.id, offer.buy_type};
    // The answer has no list, so the good must be found from what was asked.
    gDailyShopMgr->takePurchase({.asked = asked, .hasInfo = true});
    EXPECT_EQ(gUser->getItem(offer.good().item), before + offer.good().num);
    // No purchase was made at the server, so the good is taken out again.
    gItemMgr->removeItem(offer.good().item, offer.good().num);
}

TEST_F(DailyShopTest, AGoodWithoutARowKeepsItsPlaceFree) {
    game.expectError("the daily shop has no good 99");
    // Good 99 is unknown and yields no offer, but good 3 stays at place 1 and does not move up to
    // 0. Its two ways give two offers, of which the second is sold.
    gDailyShopMgr->take({.list = {99, 3}, .buy_arr = {{"3", {{"1", 0}, {"2", 1}}}}});
    const auto offers = gDailyShopMgr->offers();
    ASSERT_EQ(offers.size(), 2);
    EXPECT_EQ(offers[0].place, 1);
    EXPECT_FALSE(offers[0].isSold);
    EXPECT_TRUE(offers[1].isSold);
    EXPECT_EQ(text::of(offers[0].discount(), " ", offers[1].discount()), "10 40");
}
