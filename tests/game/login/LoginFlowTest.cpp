// From an account to the city, against the local server.

#include "base/LoggedText.h"
#include "base/TemporaryFolder.h"
#include "core/TestCore.h"
#include "core/messages/PlotEvents.h"
#include "core/player/User.h"
#include "engine/device/LocalStore.h"
#include "game/guide/GuideMessages.h"
#include "game/login/Login.h"
#include "game/login/LoginMessages.h"
#include "localserver/TestServer.h"
#include "localserver/login/Accounts.h"
#include "net/http/GameNetwork.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

namespace {

// Signs in against a local server and turns what happened into a string of events. core_ must be
// declared before server_, which is built with its clock.
class LoginFlowTest : public testing::Test {
protected:
    LoginFlowTest() {
        gNetwork->changeServer(server_.address());
        gEvent->addTaskListener<LoginComplete>(scope_, [this](const auto&) { events_ += "complete "; });
        gEvent->addTaskListener<M_HandleLoginError>(scope_, [this](const auto&) { events_ += "error "; });
    }

    /// What came of it.
    std::string login(const LoginAccount& account, bool byGet = false) {
        byGet ? gLogin->loginByVK(account) : gLogin->login(account);
        return play();
    }
    // Runs twenty frames, in each of which the server settles the network before the game takes
    // its turn. The events are emptied on return, so each call tells just of its own login.
    std::string play() {
        for (int frame = 0; frame < 20; ++frame) {
            server_.settle(core_.network);
            core_.frame();
            core_.stayOutOfTheCity();
        }
        return std::exchange(events_, "");
    }

    TestCore core_;
    TestServer server_{core_.clock};
    Scope scope_;
    std::string events_;
};

}  // namespace

TEST_F(LoginFlowTest, AGuestGetsHisLordAndHisThings) {
    EXPECT_EQ(login({.uid = "guest1", .name = "lord1", .pw = "x", .reg = 1}), "complete ");
    EXPECT_EQ(gUser->getItem("R"), 24000);
    EXPECT_EQ(gLogin->getLowLevelBasicInfo()["lord"]["name"].text(), "lord1");
    const Data sent = server_.received("IndexAction.index")[0];
    EXPECT_EQ(sent["mb_resolution"].text(), "1136x640");
    EXPECT_FALSE(sent.has("session"));
    EXPECT_FALSE(sent.has("pf_access_token"));
}

TEST_F(LoginFlowTest, ANameReachesTheServerLetterForLetterInAnAddressAndTheLogHoldsNoSecret) {
    const TemporaryFolder folder;
    log::openFile(folder.path());
    // The name has a space, an ampersand and accented letters. In an address these must be
    // encoded: a bare & would end the name after "Ana María ".
    EXPECT_EQ(login({.uid = "vk1", .name = "Ana María & Söhne", .pw = "openSesame"}, true), "complete ");
    log::closeFile();
    const std::string all = loggedText(folder.path());
    // Without this check an empty log would pass the two searches below.
    EXPECT_THAT(all, testing::HasSubstr("uid=vk1")) << "the request is in the log";
    EXPECT_EQ(all.find("openSesame"), std::string::npos) << all;
    EXPECT_EQ(all.find(gNetwork->getToken()), std::string::npos) << all;
    EXPECT_EQ(gLogin->getLowLevelBasicInfo()["lord"]["name"].text(), "Ana María & Söhne");
    EXPECT_EQ(server_.received("login")[0]["need"].text(), "11");
}

TEST_F(LoginFlowTest, WhateverGoesWrongTheLoginViewHearsOfIt) {
    // Gives guest1 the password "x", so that the next login can be wrong; its own outcome is not
    // checked.
    login({.uid = "guest1", .pw = "x"});
    EXPECT_EQ(login({.uid = "guest1", .pw = "wrong"}), "error ");
    server_.goAway();
    EXPECT_EQ(login({.uid = "guest1", .pw = "x"}), "error ");
    server_.comeBack();
    server_.upset("IndexAction.run", {.status = 500}, 3);
    EXPECT_EQ(login({.uid = "guest1", .pw = "x"}), "error ");
    // The same login as before now succeeds, so neither the server's absence nor its errors leave
    // gLogin stuck.
    EXPECT_EQ(login({.uid = "guest1", .pw = "x"}), "complete ");
}

TEST_F(LoginFlowTest, ANewPlayerChoosesALordBeforeAnythingElse) {
    server_.with([this](localserver::World& world) {
        setUnknownAccounts(world, core_.clock.now(), localserver::UnknownAccounts::HaveNoLord);
    });
    int choices = 0;
    gQuestions->obey<SelectHero>(scope_, [&](const auto&) { ++choices; });
    gDebug->set("a3");
    // Neither complete nor error: the login pauses at the choice of a lord, and IndexAction.run
    // must not be sent before initData() brings the answer.
    EXPECT_EQ(login({.uid = "new1", .pw = "x"}), "");
    EXPECT_EQ(choices, 1);
    EXPECT_FALSE(gLogin->hasSelectLord());
    EXPECT_TRUE(server_.received("IndexAction.run").empty());

    server_.upset("IndexAction.run", {.refusal = "err_code_9"});
    gLogin->initData("2001");
    EXPECT_EQ(play(), "error ");
    core_.pass(2.5);
    EXPECT_EQ(gApp->takeWay(), MyApp::Way::ToLogin) << "the view that could try again has gone";

    // The scene decides what follows a failure. Above, the app was sent back to the login; here
    // the player is already there, so a prompt to restart appears in the scene.
    core_.enter(SceneId::LoginScene);
    server_.upset("IndexAction.run", {.garbled = true}, 3);
    gLogin->initData("2001");
    EXPECT_EQ(play(), "error ");
    EXPECT_TRUE(core_.scene().child("restartPrompt")) << "nor is there anything else to tap";

    // After two failures the same choice can still be sent, and the paused login is completed
    // without signing in again.
    gLogin->initData("2001");
    EXPECT_EQ(play(), "complete ");
    EXPECT_EQ(gLogin->getLowLevelBasicInfo()["lord"]["head"].text(), "2001");
    EXPECT_TRUE(gLocal->getData("abTestInfo")["new1"].truth());
}

TEST_F(LoginFlowTest, TheChosenWorldCountsForOneLogin) {
    // The stored number 37 arrives as the text "37" with the first login and is used up by it, so
    // the second names no world.
    core_.store.set("LOGIN_WORLD", 37);
    login({.uid = "guest1", .pw = "x"});
    login({.uid = "guest1", .pw = "x"});
    const auto sent = server_.received("IndexAction.index");
    EXPECT_EQ(sent[0]["world"].text(), "37");
    EXPECT_FALSE(sent[1].has("world"));
}
