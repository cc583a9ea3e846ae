// Each edition is played as `./play --edition` plays it: from its login screen into the city, through its
// store, and with another account.

#include "core/language/LangManager.h"
#include "core/player/User.h"
#include "game/login/TestSignIn.h"
#include "game/platform/PlayedServices.h"
#include "game/platform/SignIn.h"
#include "game/settings/BindAcountMgr.h"
#include "game/settings/SettingsMessages.h"
#include "game/shop/PaymentTable.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

namespace {

// One row of the tables below, filled by position, so the order of the fields matters. BoundGuests
// reads account differently: there it is the short name of the service to bind, such as "GP".
struct Example {
    TestDevice device;
    std::string button;   ///< that leads into the game
    std::string account;  ///< with which service it signs in; empty for a guest
    bool hasStore = true;
    // A row that names a button here goes on to a second sign-in, after which the game uid must
    // start with changed.
    std::string change = "";  ///< the button of another service in the settings
    std::string changed = "";
};

class Editions : public testing::TestWithParam<Example> {
protected:
    // The member game is built before this body runs, so its phone is there to be given answers.
    // Methods without an entry are not offered by the phone.
    Editions() {
        for (const char* method : {"signIn", "loginFacebook", "login", "launchPurchaseFlow", "purchaseItem"})
            game.phone.answers[method] = {};
    }

    // Goes from the login screen towards the city, also after a restart. Editions and later visits
    // ask different questions, so each button is tapped just when it is there.
    void enter() {
        game.pass(0.5s);
        for (const char* question : {"btnComfir", "btnClose"}) tapIfThere(question);
        tapIfThere(GetParam().button);
        tapIfThere("btn1");  // what becomes of a guest's account
        serve();
    }
    /// All that the phone was asked since the last time.
    void serve() {
        // The list is swapped for an empty one before the loop, so a call is served once, and a
        // call made while serving waits for the next serve() instead of changing the list under
        // the loop.
        for (const PhoneCall& call : std::exchange(game.phone.calls, {})) playService(game.phone, call);
        game.pass(1s);
    }
    void tapIfThere(const std::string& button) {
        if (game.has(button)) game.tap(button);
        game.pass(0.5s);
    }
    // Looks once per second of game time, thirty times at most. hasScene() is asked before
    // getScene(), so a moment without a scene counts as not there yet.
    bool isInCity() {
        for (int seconds = 0; seconds < 30; ++seconds) {
            if (gSceneMgr->hasScene() && gSceneMgr->getScene().getSceneId() == SceneId::CityScene)
                return true;
            game.pass(1s);
        }
        return false;
    }

    TestGame game{
        {.edition = GetParam().device.edition, .system = GetParam().device.system, .developerTools = false}};
};

}  // namespace

TEST_P(Editions, LeadFromTheLoginToTheCityTheStoreAndAnotherAccount) {
    const Example& example = GetParam();
    enter();
    ASSERT_TRUE(isInCity()) << game.tree();
    EXPECT_THAT(Platform::getGameUid(), testing::StartsWith(example.account));

    // Taken before the purchase, since the player may own diamonds already and just the growth
    // tells whether the package was delivered.
    const double diamonds = gUser->getItem("D");
    const PaymentRow& package =
        (example.device.edition == "Russia" ? russianPayments : getPaymentConfig())["1"];
    // The package has one id for each system's store, so the phone's kind picks the column, while
    // the edition picked the table.
    gPlatform->pay(game.phone.kind == "ios" ? package.ios_id : package.Android_id, "0", "1");
    serve();
    // Covers both kinds of row: with a store the diamonds must grow, without one they must not.
    EXPECT_EQ(gUser->getItem("D") > diamonds, example.hasStore);
    if (!example.hasStore) EXPECT_EQ(game.text("prompt"), _T("pay_noStore").text);

    if (example.change.empty()) return;
    gSceneMgr->getScene().openView(ChangeAccount{});
    game.pass(1s);
    game.tap(example.change);
    // Leaves time for the tap to lead to the service; the calls made meanwhile are answered
    // together by serve().
    game.pass(5s);
    serve();
    ASSERT_TRUE(isInCity()) << game.tree();
    EXPECT_THAT(Platform::getGameUid(), testing::StartsWith(example.changed));
    EXPECT_FALSE(takeChosenService()) << "it is taken once";
}

// The tests are named after their edition, so an edition can stand just once in this table: gtest
// wants unique names.
INSTANTIATE_TEST_SUITE_P(
    , Editions,
    testing::Values(
        Example{{"local", "windows"}, "btnTryGame", ""},
        Example{{"ZintGooglePlay", "android"},
                "icon_google",
                "pluginGooglPlay",
                true,
                "login_FB",
                "pluginFaceBook"},
        Example{{"IOS", "ios"}, "btnTryGame", "", true, "login_GC", "pluginIOS"},
        Example{{"Russia", "android"}, "btnGoogle", "pluginGooglPlay", true, "login_VK", "pluginVK"},
        Example{{"ZINTTirrel", "android"}, "btnTryGame", "pluginTirrel"},
        Example{{"ZINTPasko", "android"}, "btnTryGame", "pluginPasko"},
        Example{{"Quorlan", "android"}, "btnGoogle", "pluginGooglPlay", true, "login_FB", "pluginFaceBook"},
        Example{{"QQ", "android"}, "btnTryGame", ""},
        Example{{"CleanPackage", "android"}, "btnTryGame", "", false},
        Example{{"Test", "android"}, "btnTryGame", "", false}),
    [](const auto& example) { return example.param.device.edition; });

using BoundGuests = Editions;

// BoundGuests is another name for the same fixture, which gives this test a table of its own. A
// guest binds an account, starts the game anew, signs in with that account and must be the same
// player.
TEST_P(BoundGuests, ComeBackToTheirCityWithAnAccountThatTheyHaveBound) {
    const std::string& type = GetParam().account;
    const auto openPage = [this] {
        gSceneMgr->getScene().openView(Settings{"account"});
        game.pass(1s);
    };
    enter();
    ASSERT_TRUE(isInCity()) << game.tree();
    const std::string guest = Platform::getGameUid();
    openPage();
    // The buttons are named after the service: with "GP" this is bind_GP, and later login_GP.
    game.tap("bind_" + type);
    game.pass(0.5s);
    serve();
    EXPECT_EQ(game.text("safety"), "safe");

    game.restart();
    enter();
    ASSERT_TRUE(isInCity()) << game.tree();
    openPage();
    // Asked after the restart, so the binding must have outlived the game that made it.
    EXPECT_TRUE(gBindAcount->haveBindThisPlatform(type));
    game.tap("btnChange");
    game.pass(1s);
    game.tap("login_" + type);
    game.pass(5s);
    serve();
    ASSERT_TRUE(isInCity()) << game.tree();
    // The whole uid is compared, not its beginning: a new player made for the service's account
    // would fail here.
    EXPECT_EQ(Platform::getGameUid(), guest);
}

INSTANTIATE_TEST_SUITE_P(, BoundGuests,
                         testing::Values(Example{{"ZintGooglePlay", "android"}, "btnTryGame", "GP"},
                                         Example{{"IOS", "ios"}, "btnTryGame", "GC"},
                                         Example{{"Russia", "android"}, "btnTryGame", "VK"}),
                         [](const auto& example) { return example.param.device.edition; });
