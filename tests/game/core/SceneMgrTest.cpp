/*
 * Sends the game through world, city and battle and checks the order of the scenes, the texture
 * memory they leave, and the moment when the world's screens are removed. Scenes are recorded from
 * the EnterScene event.
 */
#include "game/core/SceneMgr.h"

#include "engine/Texture.h"
#include "game/TestGame.h"
#include "game/core/AssetManager.h"
#include "game/core/BattleScene.h"
#include "game/core/GlobalEvent.h"
#include "game/core/NotificationCenter.h"
#include "game/core/PlotEvents.h"
#include "game/world/WorldMessages.h"

#include <gtest/gtest.h>

namespace {

void enterBattle() {
    // The battle scene is made in the callback, after its resources have been asked for, with a
    // TransitionScene shown in between.
    gSceneMgr->enterNextScene(gAsset->getBattleResource({"H1"}, {"S1"}),
                              [] { gSceneMgr->replaceScene(std::make_unique<BattleScene>(BattleStart{})); });
}

}  // namespace

TEST(SceneMgr, ScenesComeAndGoAndLeaveNothing) {
    TestGame game;
    game.login();
    Scope scope;
    std::string scenes;
    gEvent->addTaskListener<EnterScene>(
        scope, [&](const EnterScene& enter) { scenes += className(*enter.scene.get()) + ' '; });
    const auto round = [&] {
        gSceneMgr->enterWorld();
        game.pass(1s);
        gSceneMgr->enterMainCity();
        game.pass(3s);
        enterBattle();
        game.pass(1s);
        // Resources of the battle are released by hand, so that the round ends without them.
        gAsset->releaseSource();
    };
    round();
    EXPECT_EQ(scenes, "TransitionScene WorldScene TransitionScene CityScene TransitionScene BattleScene ");
    round();
    // Measured after the second round, because the first may load things that are meant to stay.
    // From then on a round must not add a byte.
    const std::size_t memory = Texture::allBytes();
    round();
    EXPECT_EQ(Texture::allBytes(), memory);
}

TEST(SceneMgr, TheWorldTakesItsScreensAwayBeforeThePlayerLeaves) {
    TestGame game;
    Scope scope;
    gSceneMgr->enterWorld();
    game.pass(1s);
    int removed = 0;
    gNotificationCenter->addEventListener<REMOVE_WORLDMAP_KERNEL>(scope, [&](const auto&) { ++removed; });
    gSceneMgr->enterMainCity();
    // No time passes after the call, so the removal has to happen within enterMainCity itself.
    EXPECT_EQ(removed, 1);
}
