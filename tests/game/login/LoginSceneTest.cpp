/*
 * Signs a guest in through the login scene and waits up to twenty seconds of game time for the
 * city. One test compares the uids of two starts, the other loses the server during a login and
 * tries again.
 */
#include "game/TestGame.h"
#include "game/core/BaseScene.h"
#include "game/core/SceneMgr.h"

#include <gtest/gtest.h>

namespace {

struct LoginSceneTest : testing::Test {
    void tryGame() {
        // The button may be out of sight at first; btnSearch then brings it up.
        if (!game.has("btnTryGame")) game.tap("btnSearch");
        game.tap("btnTryGame");
    }
    bool isInCity() {
        for (int seconds = 0; seconds < 20 && gSceneMgr->getScene().getSceneId() != SceneId::CityScene; ++seconds)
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
    game.pass(2s);
    game.server.comeBack();
    tryGame();
    EXPECT_TRUE(isInCity());
}
