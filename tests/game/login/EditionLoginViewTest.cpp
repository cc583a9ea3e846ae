/*
 * Plays the login screen of several editions in a simulated game: buttons are tapped by name, and
 * the tests then look at the screen, at the calls that reached the phone or at the requests that
 * reached the server. Each test builds its own TestGame for one edition and system. Where a
 * service or partner takes part, the test plays the phone's side by setting its answers.
 */
#include "base/Json.h"
#include "engine/LocalStore.h"
#include "game/TestGame.h"
#include "game/platform/Platform.h"

#include <gtest/gtest.h>

#include <algorithm>

TEST(EditionLoginView, TheConsentIsAskedForUntilItIsGiven) {
    TestGame game({.edition = "IOS", .system = "ios"});
    game.tap("btnClose");  // of the server's news
    game.tap("CheckBox");
    game.tap("btnComfir");
    EXPECT_TRUE(game.has("btnComfir"));
    // The tap on CheckBox makes the difference: after it btnComfir stays, while here, with the box
    // left alone, one tap is enough.
    game.restart();
    game.tap("btnComfir");
    EXPECT_FALSE(game.has("btnComfir"));
    game.restart();
    EXPECT_FALSE(game.has("btnComfir"));
}

TEST(EditionLoginView, AnAccountOfAnotherServiceLogsInAndAFailureLeavesTheButtons) {
    TestGame game({.edition = "ZintGooglePlay", .system = "android"});
    game.tap("btnClose");       // of the server's news
    game.tap("icon_facebook");  // the phone can't: nothing keeps the buttons covered
    // An entry, even an empty one, lets the phone take this call; the first tap came before it.
    game.phone.answers["loginFacebook"] = {};
    game.tap("icon_facebook");
    const int callback = int(game.phone.calls.back().arguments[0].whole());
    game.phone.callBack(callback, R"({"id": "f1", "displayName": "Ana", "userToken": "t"})");
    game.pass(1s);
    const auto sent = game.server.received("IndexAction.index");
    ASSERT_EQ(sent.size(), 1u);
    EXPECT_EQ(sent[0]["fid"].text(), "f1");
    EXPECT_FALSE(sent[0].has("qvreg"));
}

TEST(EditionLoginView, APartnerSellsInItsOwnWay) {
    struct Example {
        const char* edition;
        const char* money;
    };
    for (const auto& [edition, money] : {Example{"ZINTTirrel", "12"}, Example{"ZINTPasko", "1200"}}) {
        SCOPED_TRACE(edition);
        TestGame game({.edition = edition, .system = "android"});
        game.login();
        constexpr int entersGame = 3;
        EXPECT_TRUE(std::any_of(game.phone.calls.begin(), game.phone.calls.end(), [](const PhoneCall& call) {
            return call.method == "commitInfoToSDK" &&
                   readJson(call.arguments[0].text()).data["dataType"].whole() == entersGame;
        }));
        // Both partners are sold the same package "1", but the second expects a number a hundred
        // times as large.
        game.phone.answers["purchaseItem"] = {};
        gPlatform->pay("", "0");
        gPlatform->pay("", "0", "1");
        ASSERT_EQ(game.phone.calls.back().method, "purchaseItem");
        const Data order = readJson(game.phone.calls.back().arguments[0].text()).data;
        EXPECT_EQ(order["money"].text(), money);
        EXPECT_EQ(order["productName"].text(), "350 diamonds");
        EXPECT_EQ(order["extData"]["paymentId"].text(), "1");
    }
}
