// What was bought in a store reaches the player, against the local server.

#include "base/Json.h"
#include "engine/LocalStore.h"
#include "game/TestGame.h"
#include "game/core/User.h"
#include "game/platform/Platform.h"
#include "game/shop/PaymentTable.h"

#include <gtest/gtest.h>

#include <algorithm>

namespace {

constexpr const char* purchase =
    R"({"data": {"productId": "android_reroruduzur_payment_1", "orderId": "GPA.1"}, "signature": "x"})";

long timesCalled(TestGame& game, const std::string& method) {
    return std::count_if(game.phone.calls.begin(), game.phone.calls.end(),
                         [&](const PhoneCall& call) { return call.method == method; });
}

}  // namespace

TEST(Purchases, AreGrantedAndConsumedOnce) {
    TestGame game({.edition = "ZintGooglePlay", .system = "android"});
    game.login();
    const double diamonds = gUser->getItem("D");
    game.phone.raise("M_HandlePurchase", "no JSON");
    game.phone.raise("M_HandlePurchase", purchase);
    game.pass(1s);
    EXPECT_EQ(gUser->getItem("D"), diamonds + 350);
    EXPECT_EQ(timesCalled(game, "consumePurchase"), 1);
    EXPECT_EQ(game.server.received("MobileAction.androidExcPurchase")[0]["usd_amount"].text(), "1.99");

    game.phone.raise("M_UnHandledPurchase", purchase);
    game.pass(1s);
    EXPECT_EQ(gUser->getItem("D"), diamonds + 350);
    EXPECT_EQ(timesCalled(game, "consumePurchase"), 1);
}

TEST(Purchases, CanBePlayedThroughOnADesktop) {
    TestGame game;
    game.login();
    const double diamonds = gUser->getItem("D");
    gPlatform->pay(payments["2"].Android_id, "0", "2");
    game.pass(1s);
    EXPECT_EQ(gUser->getItem("D"), diamonds + 900);
}

TEST(Purchases, OnlyTheFirstPriceOfTheStoreChangesTheOldPrice) {
    TestGame game({.edition = "ZintGooglePlay", .system = "android"});
    const auto tellPrice = [&game](const char* price, int micros) {
        const Data product = Data::map({{"Sku", "android_reroruduzur_flash_601"},
                                        {"Price", price},
                                        {"PriceCurrencyCode", "EUR"},
                                        {"PriceAmountMicros", micros}});
        game.phone.raise("M_HandleQueryInventory", writeJson(Data::map({{"sku_data", Data::list({product})}})));
        game.pass(0.1s);
    };
    EXPECT_EQ(payments["601"].shownPrice(), "0.99");
    game.phone.raise("M_HandleQueryInventory", "no JSON");
    tellPrice("1,98 €", 1980000);
    EXPECT_EQ(payments["601"].shownPrice(), "1,98 €");
    EXPECT_EQ(payments["601"].shownOriginalPrice(), "100");
    tellPrice("2,49 €", 2490000);
    EXPECT_EQ(payments["601"].shownPrice(), "2,49 €");
    EXPECT_EQ(payments["601"].shownOriginalPrice(), "100");
}

TEST(Purchases, ThatAreRefusedTooOftenStayOnTheDevice) {
    TestGame game({.edition = "IOS", .system = "ios"});
    game.login();
    const double diamonds = gUser->getItem("D");
    game.server.upset("MobileAction.ipadExcPurchase", {.refusal = "flag_error"}, 4);
    game.phone.raise("M_HandlePayResult", "no JSON");
    game.phone.raise("M_HandlePayResult", R"({"receipt": "r", "identifier": "t1", "itemId": "3"})");
    game.pass(1s);
    EXPECT_EQ(game.server.received("MobileAction.ipadExcPurchase").size(), 4u);
    EXPECT_NE(game.store.text("IOSSUCCESSORDER"), "");

    game.phone.raise("M_CosumeOrderToLocal");
    game.pass(1s);
    EXPECT_EQ(gUser->getItem("D"), diamonds + 2900);
    EXPECT_EQ(game.store.text("IOSSUCCESSORDER"), "");
}
