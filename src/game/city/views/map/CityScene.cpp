/*
 * Sets up the city's screen and decides what a tap on a building place means. `onEnter` lays the
 * UI layer, the map and the HUD before it starts the city, the music, the notices and the prompts.
 * `addMap` fills `map_` and `weather_`, on which the other methods rely, so it has to run before
 * them.
 */
#include "game/city/views/map/CityScene.h"

#include "core/language/LangManager.h"
#include "core/messages/Questions.h"
#include "core/player/GuideState.h"
#include "engine/Engine.h"
#include "game/city/BuildingPosTable.h"
#include "game/city/CityMgr.h"
#include "game/city/HCompensateCommand.h"
#include "game/city/views/buildings/BuildingBase.h"
#include "game/city/views/map/CityKeys.h"
#include "game/city/views/map/CityView.h"
#include "game/city/views/map/RelocatePrompt.h"
#include "game/city/views/map/SoldierResReward.h"
#include "game/guide/GuideMessages.h"
#include "game/hud/HudMessages.h"
#include "game/login/UpdateReward.h"
#include "game/notices/SystemNoticeMgr.h"
#include "game/vip/VipMgr.h"
#include "game/world/HWorldCommand.h"
#include "net/ProxyManager.h"
#include "ui/prompts/Prompts.h"
#include "ui/scenes/Scenes.h"
#include "ui/sound/MusicManager.h"

namespace {

const SceneRow<CityScene> row;

}  // namespace

void CityScene::onEnter() {
    createUILayer(ScreenTable::City);
    addMap();
    _GSN(SHOW_MAINUIVIEW{});
    GameScene::onEnter();

    gCityMgr->enter();
    gMusic->playMusic("castle.mp3");
    gMusic->setBackgroundMusicVolume(0.8f);
    if (isGuideOver()) getUpdateReward();
    gSystemNotices->showNotice();
    // The guide speaks through the same dialog, and would not follow the player to the map.
    if (_GPHC<HWorldCommand>()->getLoginExpire() == 1 && !isGuideLeading()) showRelocatePrompt();
}

void CityScene::addMap() {
    map_ = &make<CityView>();
    Node& sky = make<Node>();  // over the map, under the HUD
    weather_.emplace(sky, sky);
    addDeveloperKeys(*map_);
    map_->pedestals().tapped.connect(scope(),
                                     [this](const Pedestal& pedestal) { onPedestalTapped(pedestal); });
    // The wall may be burning already when the scene opens; later checks reach the map as
    // `CheckIsFire`.
    map_->fire().checkIsFire();
    _GPHC<HCompensateCommand>()->getBindData().bind(scope(), "refershIndex",
                                                    [this](const auto&, const auto&) { showCoach(); });
}

void CityScene::showCoach() {
    constexpr int overBuildings = 3000;
    const bool waits = _GPHC<HCompensateCommand>()->getCompensateStatus() == HCompensateCommand::Waits;
    // Nothing to do when the coach stands there and is due, or is neither. Past this line a
    // present coach has to go and a missing one has to come.
    if (waits == bool(coach_)) return;
    if (coach_) return coach_->remove();
    coach_ = map_->add(std::make_unique<SoldierResReward>(), overBuildings);
}

void CityScene::onExit() {
    if (Data player = gUser->getModuleData("actorInfo")) player.set("reslandIsAttacked", false);
    GameScene::onExit();
    gNotificationCenter->cleanAllData();
}

/// Much may have happened in the meantime.
void CityScene::onEnterForeground() {
    // Ended before the data are renewed, so that a move begun on the old ones does not run on.
    map_->move().end();
    gCityMgr->initData();
    gVipMgr->initVip();
}

void CityScene::setBackgroundVisible(bool visible) {
    map_->setVisible(visible);
    // The weather hangs on a node beside the map, so hiding the map alone would leave it on the
    // screen.
    weather_->setWeatherVisible(visible);
}

void CityScene::onPedestalTapped(const Pedestal& pedestal) {
    map_->guide().removeFingerAnimation();
    // While a building is being moved, a tap chooses a place for it, so this comes before the
    // checks for building anew.
    if (map_->move().isMoving()) return map_->move().choose(pedestal);
    if (map_->isClicked()) return;  // the tap was meant for a building or a button in front of the slot
    const int slot = pedestal.slot(), needed = pedestal.row().unlock_b1_lv;
    // Asked before the lock, so that no castle level is promised for a place that stays closed.
    if (pedestal.row().neverOpens()) return showMsg("castle_placeClosed");
    if (!pedestal.isUnlocked()) return showMsg(_T("castle_unlocks", _T("castle_castlelv", needed)));
    if (map_->getBuilding(slot)) return;
    map_->guide().openPicker(slot);
    tell(ClickCityVacantLand{pedestal.row().type, slot});
}

CityView* getCityView() {
    // The cast gives null for another scene as well as for none.
    const auto* scene = dynamic_cast<CityScene*>(engine().scene());
    return scene ? &scene->getCityMap() : nullptr;
}
