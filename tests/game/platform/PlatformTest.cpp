// The bridges to the phone's services, on phones that the tests hold in their hands.

#include "game/platform/Platform.h"

#include "base/Json.h"
#include "game/TestGame.h"
#include "game/core/BaseScene.h"
#include "game/core/SceneMgr.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

using testing::ElementsAre;

namespace {

/// What the phone was asked, without the questions about the network.
std::vector<std::string> callsTo(TestGame& game) {
    std::vector<std::string> calls;
    for (const PhoneCall& call : std::exchange(game.phone.calls, {}))
        if (call.method != "getNetworkStatus") calls.push_back(call.object + "." + call.method + call.signature);
    return calls;
}

bool isLoginShown() {
    return gSceneMgr && gSceneMgr->hasScene() && gSceneMgr->getScene().getSceneId() == SceneId::LoginScene;
}

}  // namespace

TEST(Platform, EachEditionSignsInItsOwnWay) {
    struct Example {
        const char* edition;
        LoginType type;
        std::vector<std::string> in, out;
    };
    const std::string takesCallback = "(I)V", takesText = "(ILjava/lang/String;)V", takesNothing = "()V";
    const std::vector<std::string> facebook{"pluginFaceBook.loginFacebook" + takesCallback};
    const std::vector<std::string> leaveFacebook{"pluginFaceBook.logout" + takesNothing};
    const Example examples[] = {
        {"ZintGooglePlay", LOGIN_WITH_GOOGLE, {"pluginGooglPlay.signIn(I)V"}, {"pluginGooglPlay.signOut()V"}},
        {"ZintGooglePlay", LOGIN_WITH_VK, facebook, leaveFacebook},
        {"Russia", LOGIN_WITH_VK, {"pluginVK.login" + takesText}, {}},
        {"Russia", LOGIN_WITH_GAMECENTER, {}, {}},
        {"CleanPackage", LOGIN_WITH_GOOGLE, {}, {}},
    };
    for (const Example& example : examples) {
        SCOPED_TRACE(example.edition);
        TestGame game({.edition = example.edition, .system = "android"});
        callsTo(game);
        const Scope scope;
        gPlatform->login(scope, example.type, {});
        EXPECT_EQ(callsTo(game), example.in);
        gPlatform->logout();
        EXPECT_EQ(callsTo(game), example.out);
    }
}

TEST(Platform, ASilentSignInNeverKeepsThePlayerOut) {
    TestGame game(TestGame::Begin::AtBoot, {.edition = "ZintGooglePlay", .system = "android"});
    game.phone.answers["silentSignIn"] = {};
    game.pass(10s);
    EXPECT_FALSE(isLoginShown());
    game.pass(10s);
    EXPECT_TRUE(isLoginShown());
}

TEST(Platform, AnAccountThatComesEarlyWaitsForTheLogin) {
    TestGame game(TestGame::Begin::AtBoot, {.edition = "ZintGooglePlay", .system = "android"});
    game.phone.answers["silentSignIn"] = {};
    game.pass(4s);
    game.phone.raise("M_HandleLogin", R"({"id": "g77", "displayName": "Ana", "userToken": "signed"})");
    game.pass(1s);
    EXPECT_TRUE(game.server.received("IndexAction.index").empty());

    game.phone.callBack(int(game.phone.calls.back().arguments[0].whole()), "");
    game.pass(1s);
    const auto sent = game.server.received("IndexAction.index");
    ASSERT_EQ(sent.size(), 1u);
    EXPECT_EQ(sent[0]["uid"].text(), "g77");
    EXPECT_EQ(sent[0]["name"].text(), "Ana");
    EXPECT_EQ(sent[0]["pf_access_token"].text(), "signed");
}
