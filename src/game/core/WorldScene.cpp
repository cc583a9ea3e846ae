/*
 * Sets up the world map on entering and takes it down on leaving.
 */
#include "game/core/WorldScene.h"

#include "game/core/Questions.h"
#include "game/core/Scenes.h"
#include "game/hud/HudMessages.h"
#include "game/ui/MusicManager.h"
#include "game/world/WorldMessages.h"

namespace {

const SceneRow<WorldScene> row;

}  // namespace

void WorldScene::onEnter() {
    createUILayer(ScreenTable::World);
    GameScene::onEnter();
    logic_ = std::make_unique<WorldLogicControler>();
    // The logic registers its messages before the map and the main interface are asked to show.
    logic_->registerLogicMsg();
    _GSN(SHOW_WORLDMAP_KERNEL{});
    _GSN(SHOW_MAINUIVIEW{});
    tell(ShowPendingNotices{});
    gMusic->playMusic("worldmap_theme.mp3");
}

void WorldScene::onExit() {
    // The base scene leaves while the logic still exists; the notification data is cleared last.
    GameScene::onExit();
    logic_.reset();
    gNotificationCenter->cleanAllData();
}
