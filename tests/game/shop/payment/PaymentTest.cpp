// Buying for real money on both screens, against the local server and the stores of all devices.

#include "core/ServerClock.h"
#include "core/messages/Questions.h"
#include "core/player/NewDay.h"
#include "core/player/User.h"
#include "game/activity/ActivityMessages.h"
#include "game/items/UserItemMgr.h"
#include "game/platform/TestStore.h"
#include "game/shop/Purchase.h"
#include "game/shop/ShopMessages.h"
#include "game/shop/payment/ChargeMgr.h"
#include "game/shop/payment/PaymentMessages.h"
#include "ui/dialogs/DialogMessages.h"
#include "ui/prompts/QVLoading.h"
#include "ui/scenes/SceneMgr.h"
#include "ui/screens/NotificationCenter.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

using testing::ElementsAre;

namespace {

// Keeps the order of the offers, so the comparisons with ElementsAre check the order too.
std::vector<std::string> keysOf(const std::vector<ChargeOffer>& offers) {
    std::vector<std::string> keys;
    for (const ChargeOffer& offer : offers) keys.push_back(offer.key);
    return keys;
}

/// The products of all purchases that the device's store was asked for.
std::vector<std::string> productsAskedOf(const TestStore& game) {
    std::vector<std::string> products;
    for (const PhoneCall& call : game.phone.calls) {
        // The two calls carry the product differently: here it is the first argument itself, while
        // purchaseItem brings an order with a "productId", either as JSON text or as data.
        if (call.method == "launchPurchaseFlow") products.push_back(call.arguments.at(0).text());
        if (call.method != "purchaseItem") continue;
        const Data order = call.arguments.at(0);
        products.push_back((order.isText() ? readJson(order.text()).data : order)["productId"].text());
    }
    return products;
}

}  // namespace

TEST(Payment, AHeroPackageIsBoughtOnceAndItsDetailCloses) {
    TestGame game;
    game.login();
    game.tap("PAYMENT");
    game.pass(1s);
    // Read before the purchase, as the checks below count from here: 1900 + 300 makes 2200
    // diamonds more, along with 30 pieces of "H7S".
    const double diamonds = gUser->getItem("D"), stones = gItemMgr->getItemById("H7S");
    game.drag("list", {0, 420}, 1s);
    game.drag("list", {0, 420}, 1s);
    game.tap("package_751.btnMore");
    game.pass(1s);
    game.tap("packageDetail.btnBuy");
    game.pass(1s);
    EXPECT_FALSE(game.has("packageDetail.btnBuy"));
    EXPECT_FALSE(game.has("package_751"));
    const auto expectGoods = [&] {
        EXPECT_EQ(gUser->getItem("D"), diamonds + 1900 + 300);
        EXPECT_EQ(gItemMgr->getItemById("H7S"), stones + 30);
        EXPECT_EQ(gUser->getModuleData("actorInfo")["first_pay_gift"], Data(0));
    };
    // Checked twice: now for what the running client has added, and after the restart for what a
    // new login brings back from the server.
    expectGoods();
    game.restart();
    game.login();
    expectGoods();
}

TEST(Payment, OneTapMakesOneCallForTheDevicesOwnProduct) {
    struct Example {
        const char *edition, *diamonds, *offer;
    };
    // The same two offers have other product names in each edition; the last one uses the bare
    // keys "1" and "101".
    const Example examples[] = {
        {"ZintGooglePlay", "android_reroruduzur_payment_1", "android_reroruduzur_daily_101"},
        {"IOS", "zint2_price_payment_12", "zint2_price_daily_6"},
        {"ZINTPasko", "1", "101"},
    };
    for (const auto& [edition, diamonds, offer] : examples) {
        SCOPED_TRACE(edition);
        TestStore game(edition);
        game.phone.answers["purchaseItem"] = {};
        game.login();
        gSceneMgr->getScene().openView(ChargeMain{});
        game.pass(1s);
        game.tap("charge_1.btnBuy");
        gLoading->showLoading(false);  // until Apple's store answers
        // The first window is closed before the second screen opens, so that one tap is made on
        // each of them.
        gSceneMgr->getScene().removeView<ChargeMain>();
        _GSN(SHOW_PAYMENT_VIEW{});
        game.pass(1s);
        game.tap("package_101.btnBuy");
        // The match is exact: a tap that asked the store twice would add a third product and fail
        // here.
        EXPECT_THAT(productsAskedOf(game), ElementsAre(diamonds, offer));
    }
}

TEST(Payment, BothScreensShowThePricesOfTheStore) {
    TestStore game("ZintGooglePlay");
    game.login();
    const auto showDetail = [&] {
        _GSN(SHOW_PAYMENT_DETAIL_VIEW{"752"});
        game.pass(0.5s);
    };
    // Before the store has reported its prices, the detail has to make do with a price in dollars.
    showDetail();
    EXPECT_EQ(game.text("packageDetail.oldPrice"), "$19.99");
    // The detail is closed and later opened anew, so the new prices are looked for in a view built
    // after the report.
    _GSN(REMOVE_PAYMENT_DETAIL_VIEW{});
    game.report("M_HandleQueryInventory",
                R"({"sku_data": [{"Sku": "android_reroruduzur_payment_1", "Price": "1,79 €",
                                  "PriceCurrencyCode": "EUR", "PriceAmountMicros": 1790000},
                                 {"Sku": "android_reroruduzur_limited_752", "Price": "4,49 €",
                                  "PriceCurrencyCode": "EUR", "PriceAmountMicros": 4490000}]})");
    gSceneMgr->getScene().openView(ChargeMain{});
    game.pass(1s);
    EXPECT_EQ(game.text("charge_1.btnBuy"), "1,79 €");
    gSceneMgr->getScene().removeView<ChargeMain>();
    showDetail();
    EXPECT_EQ(game.text("packageDetail.btnBuy"), "4,49 €");
    // The button repeats the store's text as it came, "4,49 €". The old price has no text in the
    // report, so it is written with the currency code and an amount in that currency.
    EXPECT_EQ(game.text("packageDetail.oldPrice"), "EUR 18.00");
}

TEST(Payment, VipItemsOfAPackageAreUsedFromTheBag) {
    TestGame game;
    game.login();
    gChargeMgr->buyItem("android_reroruduzur_limited_752", 1350);
    game.pass(2s);
    // Read after the purchase and before the use, so the 500 points can come from the item alone.
    // The count of 0 at the end shows that the bag held exactly one.
    const double points = gUser->getUserInfo()["vip_score"].number();
    gItemMgr->useItem("DVIPC11", 1);
    game.pass(1s);
    EXPECT_EQ(gUser->getUserInfo()["vip_score"].number(), points + 500);
    EXPECT_EQ(gItemMgr->getItemById("DVIPC11"), 0);
}

TEST(Payment, TheTopUpWindowShowsWhatIsStillOnOffer) {
    TestGame game;
    game.login();
    gSceneMgr->getScene().openView(ChargeMain{});
    game.pass(1s);
    // The keys are ordered as text and not as numbers, which puts "1001" before "101".
    EXPECT_THAT(keysOf(gChargeMgr->getSpecial()), ElementsAre("1001", "1002", "101", "701", "751", "752"));
    game.tap("btnOffer6");
    game.pass(0.5s);
    EXPECT_EQ(game.text("offers.title"), "Captain's Chest");
    game.drag("strip", {300, 0});
    game.pass(1s);
    EXPECT_NE(game.text("offers.title"), "Captain's Chest")
        << "the strip rests at the card that was drawn in";

    // The window stays open while three days pass. "752" runs out and leaves five of the six
    // offers, and "101" has to be there on the new day as well.
    game.clock.pass(3 * 86400);
    game.pass(2s);
    EXPECT_FALSE(game.has("offer_752"));
    EXPECT_TRUE(game.has("offer_101")) << "the new day has an offer of its own";

    game.server.upset("ShopAction.buyDiamondView", {.refusal = "word_notAllowed"});
    // Asks for the offers again and gets a refusal. The list from before must survive it, so five
    // offers are still expected and not none.
    gChargeMgr->getViewData();
    game.pass(1s);
    EXPECT_EQ(keysOf(gChargeMgr->getSpecial()).size(), 5u) << "a refusal changes nothing";
}

TEST(Payment, TheOfferOfTheDayComesBackAtMidnight) {
    TestGame game;
    game.login();
    gChargeMgr->buyItem("android_reroruduzur_daily_101", 0);
    game.pass(2s);
    _GSN(SHOW_PAYMENT_VIEW{});
    game.pass(1s);
    EXPECT_FALSE(game.has("package_101"));
    // Moves the clock by just the seconds that are left of the day. The payment screen is open all
    // the while, so the package has to return without the player opening it again.
    game.clock.pass(dayEnd() - getServerTime());
    game.pass(2s);
    EXPECT_TRUE(game.has("package_101"));
}

TEST(Payment, AScreenClosesOnTheWayToTheTopUpWindow) {
    TestGame game;
    game.login();
    const Scope scope;
    bool isLeft = false;
    // Exactly the amount owned is enough. One diamond more returns false at once and leaves the
    // rest to a question; after its btnOk the top-up window is open and the callback has run,
    // which tells the screen behind to close.
    EXPECT_TRUE(hasDiamondsOrTopsUp(scope, gUser->getItem("D"), [&] { isLeft = true; }));
    EXPECT_FALSE(hasDiamondsOrTopsUp(scope, gUser->getItem("D") + 1, [&] { isLeft = true; }));
    game.pass(1s);
    game.tap("btnOk");
    game.pass(1s);
    EXPECT_TRUE(game.has("charge_1"));
    EXPECT_TRUE(isLeft);
}

TEST(Payment, AMonthCardThatStillRunsIsNotSold) {
    TestStore game("ZintGooglePlay");
    game.login();
    // The test decides which cards may be bought: card 2 may, another may not. So 1001 ends in a
    // prompt before the device's store is asked, and 1002 goes through.
    gQuestions->answer<CanBuyMonthCard>(gUser->getModule<ChargeMgr>().scope(),
                                        [](const CanBuyMonthCard& wanted) { return wanted.card == 2; });
    gChargeMgr->buyItem("android_reroruduzur_month_1001", 400);
    game.pass(0.1s);
    EXPECT_EQ(game.prompt(), "This month card is still running.");
    gChargeMgr->buyItem("android_reroruduzur_month_1002", 1400);
    // A product that is not known is dropped without a call to the store, so the list below holds
    // a single purchase.
    gChargeMgr->buyItem("unknown", 1);
    EXPECT_THAT(productsAskedOf(game), ElementsAre("android_reroruduzur_month_1002"));
}

TEST(Payment, AnAnswerWithGapsLeavesItsPartsEmpty) {
    TestGame game;
    game.login();
    EXPECT_TRUE(readChargeOffers({}).normal.empty());
    // "999" has nothing but a count and is left out, whereas "101" with as little is kept because
    // its numbers come from the table: 64 + 36 = 100, and the server's 5 is ignored. "998" has its
    // numbers from the answer, 10 + 4 = 14. "997" shows that a price alone is enough to be kept.
    const ChargeOffers charge = readChargeOffers(readJson(R"({"special": {
        "101": {"count": 1, "usual_giving_diamond": 5}, "999": {"count": 1}, "997": {"price": 1},
        "998": {"price": 2, "type": "new", "diamond": 10, "usual_giving_diamond": 4, "last_time": 60}}})")
                                                     .data);
    EXPECT_THAT(keysOf(charge.special), ElementsAre("101", "997", "998"));
    EXPECT_EQ(charge.special[0].diamonds(), 64 + 36) << "the row comes before the server";
    EXPECT_EQ(charge.special[2].diamonds(), 14);

    const PaymentOffers payment =
        readPaymentOffers(readJson(R"({"normal": {"10": {}, "3": {}, "2": {}}})").data);
    // "10" is left out, and the others come in rising order although they were sent the other way
    // round. The part "activity" is absent from the answer and reads as empty.
    EXPECT_THAT(payment.normal, ElementsAre("2", "3"));
    EXPECT_TRUE(payment.activity.empty());
}
