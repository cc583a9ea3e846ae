/*
 * Follows a login from the tap on the button, or from a direct call, until the city scene is
 * shown. The fixture's game lives through restarts within a test, so its server still knows the
 * earlier requests and accounts. Tests make the server fail before they log in, since a prepared
 * failure is used up by the requests that come next.
 */
#include "base/Digest.h"
#include "core/DebugSwitches.h"
#include "core/messages/Questions.h"
#include "game/TestGame.h"
#include "game/guide/GuideMessages.h"
#include "game/login/Login.h"
#include "localserver/login/Password.h"
#include "net/http/GameNetwork.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"

#include <gtest/gtest.h>

namespace {

struct LoginSceneTest : testing::Test {
    void tryGame() {
        // The lens is tapped only while the button is hidden, so a second attempt works whether or
        // not the panel is still open.
        if (!game.has("btnTryGame")) game.tap("btnSearch");
        game.tap("btnTryGame");
    }
    bool isInCity() {
        // Waits up to 20 seconds, one at a time, and stops as soon as the city is there. The scene
        // is asked for once more afterwards, because the loop also ends when time runs out.
        for (int seconds = 0; seconds < 20 && gSceneMgr->getScene().getSceneId() != SceneId::CityScene;
             ++seconds)
            game.pass(1s);
        return gSceneMgr->getScene().getSceneId() == SceneId::CityScene;
    }

    TestGame game;
};

}  // namespace

TEST_F(LoginSceneTest, AGuestIsKnownByTheDevice) {
    tryGame();
    EXPECT_TRUE(isInCity());
    game.restart();
    tryGame();
    EXPECT_TRUE(isInCity());
    const auto sent = game.server.received("IndexAction.index");
    ASSERT_EQ(sent.size(), 2u);
    EXPECT_EQ(sent[0]["uid"].text().size(), 16u);
    EXPECT_EQ(sent[0]["uid"], sent[1]["uid"]);
}

TEST_F(LoginSceneTest, AfterALostLoginTheButtonWorksAgain) {
    game.server.goAway();
    tryGame();
    // The lost login needs time to fail before the server is back, or the second tap would prove
    // nothing.
    game.pass(2s);
    game.server.comeBack();
    tryGame();
    EXPECT_TRUE(isInCity());
}

TEST_F(LoginSceneTest, WhoseDataAreNotCompleteStartsAgainInTheCityTooButNotForARequestThatNeverWorks) {
    const auto comesIn = [this] {
        tryGame();
        // A failed ASSERT leaves only this lambda, and the test goes on after the call.
        ASSERT_TRUE(isInCity());
        game.pass(0.5s);
    };
    // One login uses up three failures of this request, as the 3 further down shows, so 6 last for
    // two logins. The talents fail in both as well, yet only the first login asks for a restart.
    game.server.upset("SuitAction.loginData", {.status = 500}, 6);
    game.server.upset("TalentAction.all", {.refusal = "err_code_2"}, 2);
    comesIn();
    EXPECT_TRUE(game.has("restartPrompt"));
    game.tap("fatalBox.btn1");
    game.pass(0.5s);
    comesIn();
    EXPECT_FALSE(game.has("restartPrompt"));
    EXPECT_FALSE(game.has("fatalBox"));

    game.restart();
    comesIn();
    game.restart();
    game.server.upset("SuitAction.loginData", {.status = 500}, 3);
    comesIn();
    EXPECT_TRUE(game.has("restartPrompt")) << "it has worked since";
}

TEST_F(LoginSceneTest, ANewPlayerCanSkipTheStoryAndBeginsWithTheFirstTask) {
    game.server.with([](localserver::World& world) {
        const std::string token = md5("token of new1");
        // The account has to be known under its token, with the password as a digest, for the
        // login with "x" below to match it.
        world.accounts[token] = {
            .token = token,
            .state = Data::map({{"uid", "new1"}, {"pw", localserver::passwordDigest("new1", "x")}})};
    });
    const Scope scope;
    int choices = 0;
    gQuestions->obey<SelectHero>(scope, [&](const auto&) { ++choices; });
    // The group is chosen before the login, because the story begins with it.
    gDebug->set("a3");
    gLogin->login({.uid = "new1", .pw = "x"});
    game.pass(3s);
    EXPECT_TRUE(game.server.received("TaskAction.setTask").empty());
    game.tap("btnSkip");
    game.pass(1s);
    const auto sent = game.server.received("TaskAction.setTask");
    ASSERT_EQ(sent.size(), 1u);
    EXPECT_EQ(sent[0]["task_id"].text(), "MQ_1");
    EXPECT_FALSE(game.has("btnSkip"));
    EXPECT_EQ(choices, 1);
}

TEST_F(LoginSceneTest, ReportsOfErrorsTellWhichFilesThePlayerHas) {
    gNetwork->sendErrorMsgToServer("a picture is missing");
    game.pass(1s);
    // The engine's version "1.13" and the files' version "1.13.0" are sent as one string without a
    // separator.
    EXPECT_EQ(game.server.received("ClientAction.setClientData").back()["version"].text(), "1.131.13.0");
}
