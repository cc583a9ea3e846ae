// The bridge of iPhones and iPads.

#include "core/MyApp.h"
#include "core/ServerClock.h"
#include "core/messages/GlobalEvent.h"
#include "game/login/LoginMessages.h"
#include "game/platform/Platform.h"
#include "game/platform/TestStore.h"
#include "game/shop/PaymentTable.h"

#include <gtest/gtest.h>

#include <cmath>

// The recorded calls are never cleared, so their totals must grow with the logins: after the
// second one each call is there twice, and addProductId twice for each payment.
TEST(IosPlatform, TellsTheStoreItsProductsAfterEachLogin) {
    TestStore game("IOS");
    for (const std::size_t logins : {1, 2}) {
        game.login();
        EXPECT_EQ(game.calls("initOnLogin").size(), logins);
        EXPECT_EQ(game.calls("setInitLocalPaymentInfo").size(), logins);
        EXPECT_EQ(game.calls("addProductId").size(), logins * payments.size());
        EXPECT_EQ(game.calls("requestProductData").size(), logins);
        gApp->returnToLogin();
        game.pass(1s);
    }
    // Looks at the latest call, so this is the last product of the table.
    EXPECT_EQ(writeJson(game.given("addProductId")), R"({"index":1002,"productId":"zint2_price_month_98"})");
}

TEST(IosPlatform, TheMaskOfAPurchaseGoesHoweverItEnds) {
    TestStore game("IOS");
    game.login("ana");
    game.pass(5s);
    const auto pay = [&] {
        gPlatform->pay("zint2_price_payment_30", "0", "2");
        game.pass(1s);
    };
    pay();  // the call can't be made
    EXPECT_FALSE(game.has("wheel"));

    // An entry here makes the method callable, even with an empty answer. Without it the first
    // purchase failed at once, and its mask had to go without any report from the store.
    game.phone.answers["purchaseItem"] = {};
    for (const char* end : {"M_HandlePayResultFailue", "M_HandlePayResult"}) {
        // Worked out before paying, as pay lets a second pass. The server's time is rounded up, so
        // 1500.2 counts as 1501 in the order.
        const std::string order = text::of("ana_", std::ceil(getServerTime()));
        pay();
        EXPECT_EQ(game.given("purchaseItem"),
                  Data::map({{"itemId", 2}, {"productId", "zint2_price_payment_30"}, {"orderID", order}}));
        EXPECT_TRUE(game.has("wheel"));
        // The mask goes on the event itself: what comes with it need not even be readable.
        game.report(end, "no JSON");
        EXPECT_FALSE(game.has("wheel"));
    }
}

TEST(IosPlatform, SignsInWithGameCenterOrFacebookOnly) {
    TestStore game("IOS");
    game.phone.answers["login"] = {};
    const Scope scope;
    std::string account;
    // Google and VK lead to no call at all. The two calls left come in the order of this list,
    // Facebook before Game Center.
    for (const LoginType type :
         {LOGIN_WITH_GOOGLE, LOGIN_WITH_VK, LOGIN_WITH_FACEBOOK, LOGIN_WITH_GAMECENTER})
        gPlatform->login(scope, type, [&](const SdkAccount& signedIn) { account = signedIn.id; });
    const auto calls = game.calls("login");
    ASSERT_EQ(calls.size(), 2u);
    EXPECT_EQ(calls[0].object + " " + calls[1].object, "pluginFacebook pluginIOS");
    // The number of the callback was handed to the phone with the login. Calling it back is how
    // the account reaches the lambda above, one short wait later.
    game.phone.callBack(int(game.given("login")["onLoginFinish"].whole()), R"({"id": "G:7"})");
    game.pass(0.1s);
    EXPECT_EQ(account, "G:7");
}

TEST(IosPlatform, AnErrorOfGameCenterOpensItsBoxAndOthersAPrompt) {
    TestStore game("IOS");
    game.tap("btnComfir");  // the privacy rules
    const Scope scope;
    int errors = 0;
    // Listens beside the game's own handling, to show that the event is sent for both errors,
    // whichever way the player is told.
    gEvent->addTaskListener<M_HandleLoginError>(scope, [&](const auto&) { ++errors; });
    const auto isBoxOpen = [&] {
        return game.tree().find("Game Center did not answer") != std::string::npos;
    };

    game.report("M_HandleLoginError", R"({"LoginType": "Game Center", "msg": "off"})");
    game.pass(1s);
    EXPECT_TRUE(isBoxOpen());
    EXPECT_EQ(game.prompt(), "");
    game.tap("btn1");
    game.pass(1s);
    game.report("M_HandleLoginError", R"({"LoginType": "Facebook", "msg": "off"})");
    EXPECT_FALSE(isBoxOpen());
    // The prompt is made of the login type and the message. For Game Center it stayed empty, since
    // the box had told of the error.
    EXPECT_EQ(game.prompt(), "Facebook off");
    EXPECT_EQ(errors, 2);
}

TEST(IosPlatform, TheIconsOfTheMainScreenMakeRoomForTheNotch) {
    TestStore game("IOS");
    game.phone.answers["deviceType"] = 19;
    // Asked for when the main screen is built. It decides the first margins, 0 and 41, while the
    // "3" reported before the login has no effect on them.
    game.phone.answers["getScreentOrientation"] = 4;
    game.report("StatusBarOrientationChange", "3");  // long past when the city comes
    game.login();
    game.pass(1s);
    const float rightAtRest = TestGame::window().width() - 95;
    const auto margins = [&] {
        // Both values say how far a side has moved inwards: the left one from 0, the right one
        // from its place at rest, 95 before the edge of the window.
        return std::pair(game.part("left").position().x, rightAtRest - game.part("right").position().x);
    };
    EXPECT_EQ(margins(), std::pair(0.f, 41.f));

    struct Turn {
        int device;
        const char* orientation;
        float left, right;
    };
    // On device 19, orientations 3 and 1 move the left side and 4 the right one. Device 7 has no
    // margin, and the side that was moved before has to return to 0.
    const Turn turns[] = {{19, "3", 41, 0}, {19, "1", 41, 0}, {19, "4", 0, 41}, {7, "3", 0, 0}};
    for (const auto& [device, orientation, left, right] : turns) {
        game.phone.answers["deviceType"] = device;
        game.report("StatusBarOrientationChange", orientation);
        EXPECT_EQ(margins(), std::pair(left, right)) << device << " " << orientation;
    }
}
