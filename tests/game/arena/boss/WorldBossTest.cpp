#include "game/SoundScreen.h"
#include "game/TestGame.h"
#include "game/arena/boss/WorldBossMessages.h"
#include "game/arena/boss/WorldBossMgr.h"
#include "game/arena/boss/views/ActorMoveSceneBase.h"
#include "ui/scenes/SceneMgr.h"

#include <gtest/gtest.h>

#include <cstdlib>

namespace {

class WorldBossTest : public testing::Test {
protected:
    WorldBossTest() { game.login(); }

    static SceneId scene() { return gSceneMgr->getScene().getSceneId(); }
    static ActorMoveSceneBase& map() { return dynamic_cast<ActorMoveSceneBase&>(gSceneMgr->getScene()); }
    static std::int64_t health(const char* boss) { return gWorldBossMgr->fight.find(boss)->BossHp; }

    void enter() {
        gWorldBossMgr->enterScene();
        game.pass(4s);
        ASSERT_EQ(scene(), SceneId::WorldBossScene);
    }
    /// Until the player is back from the battle.
    void attack(const char* boss) {
        gWorldBossMgr->attackBoss(boss);
        game.pass(2s);
        ASSERT_EQ(scene(), SceneId::BattleScene);
        for (int seconds = 0; scene() != SceneId::WorldBossScene && seconds < 200; ++seconds) game.pass(1s);
        game.pass(2s);
    }

    TestGame game;
};

}  // namespace

TEST_F(WorldBossTest, FromTheSelectionHeWalksToABossStrikesHimAndComesBack) {
    gSceneMgr->getScene().openView(BossSelect{});
    game.pass(1s);
    game.tap("boss2");
    EXPECT_EQ(game.text("best3"), "Maren") << "who struck last when he was here";
    expectSoundScreen(game);
    game.tap("boss1");
    game.tap("btnBattle");
    game.pass(4s);
    ASSERT_EQ(scene(), SceneId::WorldBossScene);
    expectSoundScreen(game);

    const double left = gWorldBossMgr->getLeftTime();
    const GridPoint before = map().mActor()->getGirdPos();
    game.tap("mark_WB1_1");
    game.pass(8s);
    EXPECT_NE(map().mActor()->getGirdPos(), before);
    EXPECT_EQ(game.server.received("WBOSS_MOVE").size(), 1u);

    const std::int64_t health = this->health("WB1_1");
    game.tap("boss_WB1_1");
    game.pass(2s);
    ASSERT_EQ(scene(), SceneId::BattleScene);
    for (int seconds = 0; scene() != SceneId::WorldBossScene && seconds < 200; ++seconds) game.pass(1s);
    game.pass(2s);
    EXPECT_LT(this->health("WB1_1"), health - 1000);
    EXPECT_LT(gWorldBossMgr->getLeftTime(), left - 20) << "the clock has not gone back";
    EXPECT_NE(map().mActor()->getGirdPos(), before) << "he stands where he has been";

    ASSERT_TRUE(game.has("revive"));
    game.tap("btnRevive");
    game.pass(0.5s);
    game.tap("btn1");
    game.pass(1s);
    EXPECT_FALSE(game.has("revive"));
}
