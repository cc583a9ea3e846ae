// What was bought in a store reaches the player, against the local server.

#include "base/Log.h"
#include "core/MyApp.h"
#include "core/messages/GlobalEvent.h"
#include "core/player/User.h"
#include "engine/nodes/Sprite.h"
#include "game/platform/Platform.h"
#include "game/platform/TestStore.h"
#include "game/shop/PaymentTable.h"
#include "game/shop/ShopMessages.h"
#include "ui/rewards/RewardMessages.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <algorithm>

using testing::ElementsAre;

namespace {

constexpr const char* toGoogle = "MobileAction.androidExcPurchase";
constexpr const char* toApple = "MobileAction.ipadExcPurchase";
constexpr const char* keptOrders = "IOSSUCCESSORDER";
constexpr double diamondsAtFirst = 600;

/// A player who buys the first package, on either kind of phone.
struct Buyer : TestStore {
    using TestStore::TestStore;

    bool isIos() const { return phone.kind == "ios"; }
    const char* action() const { return isIos() ? toApple : toGoogle; }
    // The stores word it differently: Apple's proof has the order as identifier beside a numeric
    // itemId, Google's has orderId within data. The id of the order is what tells two purchases
    // apart.
    std::string proof(const std::string& order) const {
        if (isIos()) return R"({"receipt": "signed", "itemId": 1.0, "identifier": ")" + order + "\"}";
        return R"({"data": {"productId": "android_reroruduzur_payment_1", "orderId": ")" + order + "\"}}";
    }
    // Called twice without an argument it reports the same order again, which counts as one
    // purchase. A second purchase needs an order of its own.
    void buy(const std::string& order = "1000000071") {
        report(isIos() ? "M_HandlePayResult" : "M_HandlePurchase", proof(order));
    }
    std::size_t sent() { return server.received(action()).size(); }
    // Counts the calls that tell the store a purchase is settled. Until then the store keeps it
    // and may report it again.
    std::size_t consumed() const { return calls("consumePurchase").size(); }
};

// The balance is compared with what a new player has, so a balance of 950 gives 350.
double gainedDiamonds() { return gUser->getItem("D") - diamondsAtFirst; }

/// With its panel; icons that only fly to the bag are none.
bool isPopUpShown() {
    // The view itself may be there without its panel, so it is searched for a visible sprite among
    // its direct children.
    const BaseView* view = gSceneMgr->getScene().getView<GainReward>();
    if (!view) return false;
    return std::any_of(view->children().begin(), view->children().end(), [](const auto& part) {
        return dynamic_cast<const Sprite*>(&*part) && part->isVisible();
    });
}

/// The products of which the features have heard.
struct Successes {
    // Collects the ids in the order in which they are announced. The listener holds this, so the
    // object has to stay where it was made.
    Successes() {
        gEvent->addTaskListener<PAYMENT_SUCCESS>(
            scope, [this](const auto& paid) { products.push_back(paid.itemId); });
    }
    std::vector<std::string> products;
    Scope scope;
};

// The answer of Google's store for package 601. The micros are passed as Data, so that a test can
// leave them empty. They are millionths: 399'000'000 stands for 399.
std::string priceList(const char* price, Data micros) {
    const Data product = Data::map({{"Sku", "android_reroruduzur_flash_601"},
                                    {"Price", price},
                                    {"PriceCurrencyCode", "RUB"},
                                    {"PriceAmountMicros", micros}});
    return writeJson(Data::map({{"sku_data", Data::list({product})}}));
}

}  // namespace

TEST(Purchases, ReachThePlayerOnceInEveryEdition) {
    struct Example {
        // An empty text in dollars means that no usd_amount goes to the server. The flags tell
        // whether the reward pops up, whether the store is told to consume the purchase, and
        // whether the offers are asked for afterwards.
        const char* edition;
        double diamonds;
        const char* item;
        int vipLevel;
        const char* dollars;
        bool popsUp, consumes, asksForOffers;
    };
    const Example examples[] = {
        {"ZintGooglePlay", 350, "UB201", 2, "1.99", false, true, true},
        {"IOS", 350, "UB201", 2, "1.99", false, true, true},
        {"Russia", 350, "UB201", 2, "", true, true, false},
        {"ZINTTirrel", 350, "UB201", 2, "", true, false, false},
        {"ZINTPasko", 350, "UB201", 2, "", true, false, false},
        {"CleanPackage", 350, "UB201", 2, "", true, false, false},
        {"Test", 350, "UB201", 2, "", false, false, false},
    };
    for (const Example& example : examples) {
        SCOPED_TRACE(example.edition);
        Buyer game(example.edition);
        game.login();
        const Successes successes;
        // Raised without letting time pass, so the second report arrives while the server has not
        // yet answered the first. Both must lead to one request.
        game.phone.raise("M_HandlePurchase", game.proof("1000000071"));  // and again, before the answer
        game.buy();
        EXPECT_EQ(isPopUpShown(), example.popsUp);
        game.buy();  // and after it
        // The same order comes a fourth time, now as one that was left unsettled. It must neither
        // be sent again nor be granted twice.
        game.report("M_UnHandledPurchase", game.proof("1000000071"));

        ASSERT_EQ(game.sent(), 1u);
        EXPECT_EQ(game.server.received(game.action())[0]["usd_amount"].text(), example.dollars);
        EXPECT_EQ(gainedDiamonds(), example.diamonds);
        EXPECT_EQ(gUser->getItem(example.item), 1);
        EXPECT_EQ(gUser->getUserInfo()["vip_lv"].whole(), example.vipLevel);
        EXPECT_EQ(gUser->getUserInfo()["vip_time"].whole(), 86400);
        EXPECT_EQ(game.consumed(), example.consumes ? 1u : 0u);
        // Apple's itemId of 1.0 has to be announced as "1", without its decimals.
        EXPECT_THAT(successes.products, ElementsAre(game.isIos() ? "1" : "android_reroruduzur_payment_1"));
        EXPECT_EQ(game.server.received("Payment_View_Data").size(), example.asksForOffers ? 1u : 0u);
        EXPECT_EQ(game.prompt(), "");
    }
}

TEST(Purchases, CanBePlayedThroughOnADesktop) {
    TestGame game;
    game.login();
    // The same package is bought twice and brings 900 each time, so two purchases in a row must
    // count as two orders.
    for (const double diamonds : {900, 1800}) {
        gPlatform->pay(payments["2"].Android_id, "0", "2");
        game.pass(1s);
        EXPECT_EQ(gainedDiamonds(), diamonds);
    }
}

TEST(Purchases, ThatAreReportedBeforeTheLoginWaitForThePlayer) {
    for (const char* edition : {"Russia", "IOS"}) {
        SCOPED_TRACE(edition);
        Buyer game(edition);
        // Each round buys one new order before its login and reports it twice. Until the player is
        // there nothing is sent, so the count stays at that of the round before.
        for (const std::size_t bought : {1, 2}) {  // at the first login of the run, and between two
            game.buy(text::of("order ", bought));
            game.buy(text::of("order ", bought));
            EXPECT_EQ(game.sent(), bought - 1);
            game.login();
            game.pass(1s);
            EXPECT_EQ(game.sent(), bought);
            // One UB201 for each order: the doubled report must not bring a second one.
            EXPECT_EQ(gUser->getItem("UB201"), bought);
            gApp->returnToLogin();
            game.pass(1s);
        }
    }
}

TEST(Purchases, WhoseAnswerIsLostAreTakenWhenTheStoreReportsThemAgain) {
    for (const char* edition : {"ZintGooglePlay", "IOS"}) {
        SCOPED_TRACE(edition);
        Buyer game(edition);
        game.login();
        game.server.upset(game.action(), {.late = 5});
        game.buy();
        gApp->returnToLogin();  // the server has granted it, and nobody hears
        game.pass(10s);
        // No answer was heard, so the purchase must not be consumed. Otherwise the store would
        // never report it again.
        EXPECT_EQ(game.consumed(), 0u);

        game.login();
        // The server has already granted this order and does not do so twice: the gain stays at
        // 350 and the item at one. This time the answer arrives, and the purchase is consumed.
        game.buy();
        EXPECT_EQ(game.consumed(), 1u);
        EXPECT_EQ(gainedDiamonds(), 350);
        EXPECT_EQ(gUser->getItem("UB201"), 1);
    }
}

TEST(Purchases, AnAnswerThatWasOvertakenTakesNoDiamondsAway) {
    Buyer game("IOS");
    game.login();
    // The first answer takes three seconds and the second order is sent after one and a half, so
    // the second answer overtakes the first.
    game.server.upset(toApple, {.late = 3});
    game.buy("1000000071");
    game.pass(1.5s);
    game.buy("1000000072");
    game.pass(3s);
    EXPECT_EQ(game.consumed(), 2u);
    // Two packages of 350 make 700, in whichever order the answers arrive.
    EXPECT_EQ(gainedDiamonds(), 700);
}

TEST(Purchases, EachHasItsOwnPopUp) {
    Buyer game("Russia");
    game.login();
    game.buy("first");
    game.buy("second");
    // The pop-ups follow one another: one is still visible now, and none two seconds later.
    game.pass(1.5s);
    EXPECT_TRUE(isPopUpShown());
    game.pass(2s);
    EXPECT_FALSE(isPopUpShown());
}

TEST(Purchases, ThatAreRefusedStayAtTheStoreAndComeQuietlyLater) {
    Buyer game("Russia");
    game.login();
    const Successes successes;
    // With this refusal the order is sent once and not tried again. The player is told, and as
    // nothing is consumed the store keeps the purchase.
    game.server.upset(toGoogle, {.refusal = "flag_error"});
    game.buy("GPA.1");
    EXPECT_EQ(game.prompt(), "The purchase could not be confirmed");
    EXPECT_EQ(game.sent(), 1u);
    EXPECT_EQ(game.consumed(), 0u);

    // The store reports the order again as unsettled. It is granted and consumed now, but without
    // a pop-up and without PAYMENT_SUCCESS, since the player is not waiting for it at this moment.
    game.report("M_UnHandledPurchase", game.proof("GPA.1"));
    EXPECT_EQ(game.consumed(), 1u);
    EXPECT_EQ(gUser->getItem("UB201"), 1);
    EXPECT_FALSE(isPopUpShown());
    EXPECT_TRUE(successes.products.empty());
}

TEST(Purchases, OfProductsThatNobodyKnowsAreForTheServerToJudge) {
    Buyer game("ZintGooglePlay");
    game.login();
    for (const char* proof :
         {R"({"data": {"productId": "new_1", "orderId": "7"}})", R"({"signature": "x"})"}) {
        // The count is taken anew for each proof, because both go to the same action.
        const std::size_t before = game.sent();
        game.report("M_HandlePurchase", proof);
        ASSERT_EQ(game.sent(), before + 1);
        // The proof reaches the server word for word, even the one that names no product. Without
        // a row in the table there is no price, and the amount is "0".
        EXPECT_EQ(game.server.received(toGoogle).back()["purchaseJson"].text(), proof);
        EXPECT_EQ(game.server.received(toGoogle).back()["usd_amount"].text(), "0");
    }
}

TEST(Purchases, ThatAreRefusedTooOftenStayOnTheDevice) {
    Buyer game("IOS");
    game.login();
    // What is kept on the device cannot be read. That must neither stop the purchase nor keep a
    // new order from being stored in its place.
    game.store.set(keptOrders, "broken");
    // Four refusals use up the first request and its three repetitions, all within the second that
    // passes below.
    game.server.upset(toApple, {.refusal = "word_notAllowed"}, 4);
    game.buy("1000000071");
    game.pass(1s);
    EXPECT_EQ(game.sent(), 4u);
    EXPECT_EQ(game.prompt(), "The purchase could not be confirmed e");
    EXPECT_EQ(game.consumed(), 0u);

    // After the restart only the stored text can still know the order.
    game.restart();
    game.login();
    game.report("M_CosumeOrderToLocal");
    // What is sent from the device has another form than the proof: the identifier has become
    // productId, and the itemId is a whole number.
    EXPECT_EQ(readJson(game.server.received(toApple).back()["info"].text()).data,
              Data::map({{"receipt", "signed"}, {"itemId", 1}, {"productId", "1000000071"}}));
    EXPECT_EQ(game.given("consumePurchase")["identifier"].text(), "1000000071");
    EXPECT_EQ(gainedDiamonds(), 350);
    // The last order is gone from the list, which is then stored as an empty text.
    EXPECT_EQ(game.store.text(keptOrders), "");
}

TEST(Purchases, OnTheDeviceTakeTurns) {
    Buyer game("IOS");
    game.login();
    // Two orders are kept, under their identifiers. No package has the number 999, so the first
    // can never be settled.
    game.store.set(keptOrders,
                   R"({"1000000070": {"identifier": "1000000070", "itemId": 999}, "1000000071": )" +
                       game.proof("1000000071") + "}");
    for (const double diamonds : {0, 350}) {  // the server never takes the first
        // Each report sends one order. The first round tries the one that is refused, the second
        // must go on to the next and gains 350. Starting from the front each time would block the
        // good order for ever.
        game.report("M_CosumeOrderToLocal");
        game.pass(1s);
        EXPECT_EQ(gainedDiamonds(), diamonds);
    }
    // The refused order is the one that stays on the device.
    EXPECT_EQ(readJson(*game.store.text(keptOrders)).data.size(), 1u);
}

TEST(StorePrices, OnlyTheFirstOfTheStoreChangesTheOldPrice) {
    TestStore game("Russia");
    const auto labels = [] {
        const PaymentRow& row = russianPayments["601"];
        return text::of(row.shownPrice(), " for ", row.shownOriginalPrice(), " ", row.currency_type);
    };
    EXPECT_EQ(labels(), "$4.99 for $9.99 dollar");
    // The old price follows the first price of the store in its proportion: 399 × 9.99 / 4.99 is
    // about 798.8, shown as 799.
    game.report("M_HandleQueryInventory", priceList("399 ₽", 399'000'000));
    EXPECT_EQ(labels(), "399 ₽ for 799 RUB");
    // Only the price changes now. Working the old price out again would give about 898.9 and show
    // 899, so the 799 must be left alone.
    game.report("M_HandleQueryInventory", priceList("449 ₽", 449'000'000));
    EXPECT_EQ(labels(), "449 ₽ for 799 RUB");
    EXPECT_EQ(russianPayments["601"].PriceAmountMicros, 449);
    // The prices of this edition go into its own table. The one that other editions use has to
    // keep its values.
    EXPECT_EQ(payments["601"].shownPrice(), "$0.99");
}

TEST(StorePrices, TheOldPriceKeepsItsProportion) {
    struct Example {
        double price, original;
        int micros;
        const char* shown;
    };
    const Example examples[] = {
        {4.99, 9.99, 4'990'000, "10"},
        {4.99, 21, 4'990'000, "21"},  // not 22, for what the division leaves in the last digit
        {0, 50, 990'000, "$50"},
    };
    TestStore game("ZintGooglePlay");
    // A copy made before any report. Putting it back for each example gives a row that the store
    // has not touched, so the old price is worked out afresh every time.
    PaymentRow row = payments["601"];
    for (const Example& example : examples) {
        row.price = example.price;
        row.original_price = example.original;
        payments.overlay("601", row);
        game.report("M_HandleQueryInventory", priceList("dear", example.micros));
        EXPECT_EQ(payments["601"].shownOriginalPrice(), example.shown);
    }
}

TEST(StorePrices, OfApplesStoreComeOneByOne) {
    TestStore game("IOS");
    // Here sku_data is a single object and not a list as with Google. The later cells come without
    // this wrapping.
    game.report("M_HandleQueryInventory", R"({"sku_data": {"ios_id": "zint2_price_payment_12", "price": 2.29,
                                                           "currencySymbol": "€", "currencyCode": "EUR"}})");
    game.report("M_HandleUpdatePaymentInfoCell",
                R"({"ios_id": "zint2_price_payment_30", "price": 5, "currencyCode": "CHF"})");
    game.report("M_HandleUpdatePaymentInfoCell",
                R"({"ios_id": "zint2_price_flash_6", "price": 1.98, "currencyCode": "CHF"})");
    EXPECT_EQ(payments["1"].shownPrice(), "€2.29");
    // Without a currencySymbol the code of the currency stands before the number.
    EXPECT_EQ(payments["2"].shownPrice(), "CHF5");
    EXPECT_EQ(payments["601"].shownOriginalPrice(), "100") << "50 dollars beside 0.99";

    game.login();
    // The itemId is a text this time and must be understood just like the number.
    game.report("M_HandlePayResult", R"({"receipt": "r", "identifier": "t1", "itemId": "1"})");
    // The phone is told the price and currency of the store, 2.29 EUR, while the server gets the
    // dollars of the table, 1.99.
    EXPECT_EQ(game.given("onPurchaseResult"),
              Data::map({{"itemId", "1"}, {"number", "2.29"}, {"currency", "EUR"}}));
    EXPECT_EQ(game.server.received(toApple).at(0)["usd_amount"].text(), "1.99");
}

TEST(Purchases, BadTextsOfThePhoneAreLoggedWithoutTheirContentAndChangeNothing) {
    using Texts = std::vector<std::pair<const char*, std::string>>;
    // Besides texts that cannot be read there are readable ones that lack something: the id of the
    // order, the name of the product, the micros or the price. None of them may be used in part.
    const std::pair<const char*, Texts> examples[] = {
        {"ZintGooglePlay",
         {{"M_HandlePurchase", "secret"},
          {"M_UnHandledPurchase", R"({"data": "secret)"},
          {"M_HandleQueryInventory", "secret"},
          {"M_HandleQueryInventory", R"({"sku_data": [{"Price": "secret", "PriceAmountMicros": 1}]})"},
          {"M_HandleQueryInventory", priceList("secret", {})},
          {"M_HandleQueryInventory", priceList("", 1)}}},
        {"IOS",
         {{"M_HandlePayResult", "secret"},
          {"M_HandlePayResult", R"({"receipt": "secret", "itemId": 601})"},
          {"M_HandleQueryInventory", "secret"},
          {"M_HandleUpdatePaymentInfoCell", R"({"price": 3, "currencyCode": "secret"})"},
          {"M_HandleUpdatePaymentInfoCell",
           R"({"ios_id": "zint2_price_flash_6", "currencyCode": "secret"})"}}},
    };
    for (const auto& [edition, texts] : examples) {
        Buyer game(edition);
        game.login();
        for (const auto& [callback, text] : texts) {
            SCOPED_TRACE(text);
            std::string logged;
            // A scope for each text, so that its listener is gone before the next one starts to
            // collect.
            const Scope reading;
            // Listens from warnings upwards, since a bad text of the phone need not be logged as
            // an error.
            log::onError(
                reading, [&](const log::Line& line) { logged += line.text; }, log::Level::Warning);
            game.report(callback, text);
            EXPECT_THAT(logged, testing::ContainsRegex("has told of|decode error"));
            EXPECT_THAT(logged, testing::Not(testing::HasSubstr("secret")));
            EXPECT_EQ(game.sent(), 0u);
            // Package 601 must still show the prices of the table after each text, so a half-read
            // price list has left nothing behind.
            EXPECT_EQ(payments["601"].shownPrice() + " " + payments["601"].shownOriginalPrice(), "$0.99 $50");
        }
    }
}
