/*
 * Starts and ends a visit to the world map: entering sets up the UI layer and the logic, asks for
 * the bookmarks and opens the map and the HUD, and leaving undoes this.
 */
#include "game/world/views/WorldScene.h"

#include "game/hud/HudMessages.h"
#include "game/notices/SystemNoticeMgr.h"
#include "game/world/HBookmarkCommand.h"
#include "game/world/WorldMessages.h"
#include "net/ProxyManager.h"
#include "ui/scenes/Scenes.h"
#include "ui/sound/MusicManager.h"

namespace {

const SceneRow<WorldScene> row;

}  // namespace

void WorldScene::onEnter() {
    createUILayer(ScreenTable::World);
    // Each visit gets a fresh controller, which onExit destroys, so nothing kept in it lasts until
    // the next.
    logic_.emplace();
    logic_->registerLogicMsg();
    _GPHP<HBookmarkProxy>()->requestBookmarkData();
    _GSN(SHOW_WORLDMAP_KERNEL{});
    _GSN(SHOW_MAINUIVIEW{});
    GameScene::onEnter();  // opens the screens that wait for this scene, which belong over the HUD
    gSystemNotices->showNotice();
    gMusic->playMusic("worldmap_theme.mp3");
}

void WorldScene::onExit() {
    GameScene::onExit();
    logic_.reset();
    gNotificationCenter->cleanAllData();
}
