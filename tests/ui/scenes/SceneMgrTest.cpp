/*
 * Sends a logged in player around world, city and battle, and checks the order of the scenes, the
 * texture memory and the clearing of the world's screens.
 */
#include "ui/scenes/SceneMgr.h"

#include "core/messages/GlobalEvent.h"
#include "core/messages/PlotEvents.h"
#include "engine/drawing/Texture.h"
#include "game/TestGame.h"
#include "game/stage/UserBattleMgr.h"
#include "game/world/WorldMessages.h"
#include "ui/scenes/AssetManager.h"
#include "ui/screens/NotificationCenter.h"

#include <gtest/gtest.h>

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
        gBattleMgr->startBattleToServer({.battle_type = battle::BATTLE_TYPE::PVP_WORLD_CHALLANGE});
        game.pass(2s);
        gAsset->releaseSource();
    };
    round();
    EXPECT_EQ(scenes, "TransitionScene WorldScene TransitionScene CityScene TransitionScene BattleScene ");
    round();
    // Measured after two rounds, so that textures which are loaded once and then kept don't look
    // like a leak. The third round must add nothing.
    const std::size_t memory = Texture::allBytes();
    round();
    EXPECT_EQ(Texture::allBytes(), memory);
}

TEST(SceneMgr, TheWorldTakesItsScreensAwayBeforeThePlayerLeaves) {
    TestGame game;
    game.login();
    Scope scope;
    gSceneMgr->enterWorld();
    game.pass(3s);
    int removed = 0;
    gNotificationCenter->addEventListener<REMOVE_WORLDMAP_KERNEL>(scope, [&](const auto&) { ++removed; });
    gSceneMgr->enterMainCity();
    // No time passes after the call, so the notification has to be sent within enterMainCity
    // itself and not when the next scene arrives.
    EXPECT_EQ(removed, 1);
}
