/*
 * Plays the sign-in of editions with a login view of their own, from the consent to the request
 * that reaches the server. Most tests build a game for one edition and system, get past consent
 * and news with reachButtons(), and let the simulated phone offer its services and answer for
 * them. What counts is then read from three places: the requests the server received, the calls
 * the phone received and the parts on the screen.
 */
#include "base/Json.h"
#include "core/Edition.h"
#include "core/language/LangManager.h"
#include "game/login/LoginMgr.h"
#include "game/login/TestSignIn.h"
#include "game/platform/Platform.h"
#include "game/platform/SignIn.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <algorithm>

namespace {

/// Past the consent and the server's news, which come with the first start.
void reachButtons(TestGame& game) {
    game.pass(0.5s);
    // The consent shows only until it has been given, while the news must be open at each call,
    // because tap() throws when it can't reach its button.
    if (game.has("privacy")) game.tap("btnComfir");
    game.tap("btnClose");
    game.pass(0.5s);
}

}  // namespace

TEST(EditionLoginView, TheConsentIsAskedForUntilItIsGiven) {
    TestGame game({.edition = "IOS", .system = "ios"});
    EXPECT_THROW(game.tap("btnTryGame"), std::runtime_error);
    for (const char* refusal : {"privacy.btnClose", "privacy.btnCancle"}) {
        game.tap(refusal);
        // The exchange clears the flag as it reads it, so the second refusal has to make the game
        // leave by itself.
        EXPECT_TRUE(std::exchange(game.phone.left, false)) << refusal;
        game.restart();
    }
    // The box starts out ticked: after one tap on it confirming does nothing, after a second one
    // it works.
    game.tap("CheckBox");
    game.tap("btnComfir");
    EXPECT_TRUE(game.has("privacy"));
    game.tap("CheckBox");
    game.tap("btnComfir");
    EXPECT_FALSE(game.has("privacy"));
    game.restart();
    EXPECT_FALSE(game.has("privacy"));
    EXPECT_FALSE(game.phone.left);
}

TEST(EditionLoginView, AnAccountOfAnotherServiceLogsInAndAFailureLeavesTheButtons) {
    const TestDevice android{"ZintGooglePlay", "android"}, ios{"IOS", "ios"};
    const struct {
        TestDevice device;
        const char *button, *service;
        LoginType type;
        // An account without a token sends its id instead with Facebook, so "" becomes "a1", but
        // with Game Center the token stays empty.
        const char *given, *sent;  // the token
    } examples[] = {
        {android, "icon_google", "pluginGooglPlay", LOGIN_WITH_GOOGLE, "signed", "signed"},
        {android, "icon_facebook", "pluginFaceBook", LOGIN_WITH_FACEBOOK, "", "a1"},
        {ios, "icon_facebook", "pluginFacebook", LOGIN_WITH_FACEBOOK, "signed", "signed"},
        {ios, "icon_GameCenter", "pluginIOS", LOGIN_WITH_GAMECENTER, "", ""},
    };
    for (const auto& example : examples) {
        SCOPED_TRACE(example.service);
        TestGame game(example.device);
        gEdition->platformToken = "";
        reachButtons(game);
        game.tap(example.button);  // the phone can't: nothing keeps the buttons covered
        offerServices(game);
        game.tap(example.button);
        const Data account = Data::map({{"id", "a1"}, {"displayName", "Ana"}, {"userToken", example.given}});
        EXPECT_EQ(lastLoginType(), std::nullopt) << "he may still turn back";
        EXPECT_EQ(answerSignIn(game, writeJson(account)), example.service);
        EXPECT_EQ(lastLoginType(), example.type);

        const Data sent = lastLogin(game);
        // The three fields are read as one string: uid "a1", name "Ana" and pw "a1" again, since
        // the id serves as password too.
        EXPECT_EQ(sent["uid"].text() + sent["name"].text() + sent["pw"].text(), "a1Anaa1");
        EXPECT_EQ(sent["pf_access_token"].text(), example.sent);
        EXPECT_EQ(sent.has("fid"), example.type == LOGIN_WITH_FACEBOOK);
    }
}

TEST(EditionLoginView, TheAccountOfAButtonWaitsBehindOneThatThePhoneHasBroughtMeanwhile) {
    for (const bool isRefused : {false, true}) {
        SCOPED_TRACE(isRefused);
        TestGame game({.edition = "ZintGooglePlay", .system = "android"});
        reachButtons(game);
        offerServices(game);
        game.tap("icon_facebook");
        // The refusal meets Ana's login, which goes out first. Bob's account, answered while hers
        // is under way, is then used; if hers succeeds, his is dropped.
        if (isRefused) game.server.upset("IndexAction.index", {.refusal = "word_LoginFailed"});
        game.phone.raise("M_HandleLogin", R"({"id": "ana", "displayName": "Ana"})");
        answerSignIn(game, R"({"id": "bob", "displayName": "Bob"})");
        game.pass(3s);
        // In both rounds just one of the two accounts enters the game.
        EXPECT_EQ(game.server.received("IndexAction.run").size(), 1u);
        EXPECT_EQ(Platform::getGameUid(), isRefused ? "bob" : "ana");
    }
}

TEST(EditionLoginView, AfterAnErrorOfGameCenterAGuestStillGetsIn) {
    TestGame game({.edition = "IOS", .system = "ios"});
    reachButtons(game);
    offerServices(game);
    game.tap("icon_GameCenter");
    game.phone.raise("M_HandleLoginError", R"({"LoginType": "Game Center", "msg": "off"})");
    game.pass(0.5s);
    EXPECT_THAT(game.tree(), testing::HasSubstr(_T("Game_center_desc").text));
    // The message has to be closed before the buttons beneath it can be tapped.
    game.tap("btn1");
    game.pass(0.5s);
    game.tap("btnTryGame");
    // A uid of 16 characters is the one made for a guest, so nothing of Game Center is left in
    // this login.
    EXPECT_EQ(lastLogin(game)["uid"].text().size(), 16u);
    EXPECT_TRUE(gLoginMgr->isGuest());
}

TEST(EditionLoginView, ThePartnersHaveNoGuests) {
    for (const char* edition : {"ZINTTirrel", "ZINTPasko"}) {
        SCOPED_TRACE(edition);
        TestGame game({.edition = edition, .system = "android"});
        reachButtons(game);
        EXPECT_THAT(game.text("legalLines"), testing::EndsWith(gEdition->legalLines.at(1)));
        offerServices(game);
        game.tap("btnTryGame");
        // The button that lets guests in elsewhere calls the partner's own login on the phone
        // here, and no login request goes to the server.
        EXPECT_EQ(game.phone.calls.back().method, "login");
        EXPECT_TRUE(game.server.received("IndexAction.index").empty());
    }
}

TEST(EditionLoginView, TheNewsCanBeReadAgainAsLongAsTheyRun) {
    TestGame game({.edition = "ZintGooglePlay", .system = "android"});
    reachButtons(game);
    game.tap("btnNotice");
    game.pass(0.5s);
    EXPECT_TRUE(game.has("btnClose"));

    game.server.with([](localserver::World& world) { world.shared.set("notice", Data::map()); });
    // The news opened above are still on the screen, and this closes them. The notice button stays
    // until a tap on it brings the server's empty answer.
    reachButtons(game);
    game.tap("btnNotice");
    game.pass(0.5s);
    EXPECT_FALSE(game.has("btnNotice"));
}

TEST(EditionLoginView, APartnerSellsInItsOwnWay) {
    struct Example {
        const char* edition;
        const char* money;
    };
    // The type is written out for each element because a loop can't deduce it from bare braces.
    for (const auto& [edition, money] : {Example{"ZINTTirrel", "12"}, Example{"ZINTPasko", "1200"}}) {
        SCOPED_TRACE(edition);
        TestGame game({.edition = edition, .system = "android"});
        game.login();
        constexpr int entersGame = 3;
        // The report needn't be the last call, so all calls are searched. The name is checked
        // first, because only the arguments of commitInfoToSDK are read as JSON here.
        EXPECT_TRUE(std::any_of(game.phone.calls.begin(), game.phone.calls.end(), [](const PhoneCall& call) {
            return call.method == "commitInfoToSDK" &&
                   readJson(call.arguments[0].text()).data["dataType"].whole() == entersGame;
        }));
        game.phone.answers["purchaseItem"] = {};
        gPlatform->pay("", "0");
        gPlatform->pay("", "0", "1");
        // Only the later of the two payments is looked at. The same price goes out as 12 to one
        // partner and as 1200, a hundred times as much, to the other.
        ASSERT_EQ(game.phone.calls.back().method, "purchaseItem");
        const Data order = readJson(game.phone.calls.back().arguments[0].text()).data;
        EXPECT_EQ(order["money"].text(), money);
        EXPECT_EQ(order["productName"].text(), "350 diamonds");
        EXPECT_EQ(order["extData"]["paymentId"].text(), "1");
    }
}
