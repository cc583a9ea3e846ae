/*
 * Puts flames along the wall and takes them off again, and has the buildings burn and stop with
 * them. `checkIsFire` starts or stops the fire by the state of the wall; a started one compares
 * the server's time with its end each second.
 */
#include "game/city/views/map/CityFire.h"

#include "core/ServerClock.h"
#include "game/city/views/buildings/BuildingBase.h"
#include "game/city/views/map/CityView.h"
#include "game/wall/HCityWallCommand.h"
#include "net/ProxyManager.h"
#include "ui/effects/AnimationManager.h"
#include "ui/scenes/SceneMgr.h"

namespace {

constexpr Vec2 places[] = {{2385, 980}, {2185, 880}, {2985, 980}, {3085, 980}, {1985, 690}, {2885, 1190}};

}  // namespace

Node& addWallFires(Node& map) {
    Node& fires = map.add(std::make_unique<Node>(), SceneMgr::TOP_LEVEL_2 - 1);
    fires.setName("fire");
    for (const Vec2 place : places) fires.add(gAnimation->getPlayingAnimation("WallFire")).setPosition(place);
    return fires;
}

void CityFire::checkIsFire() { _GPHC<HCityWallCommand>()->isBurning() ? playFireEffect() : stopFireEffect(); }

void CityFire::playFireEffect() {
    // A new check while it burns replaces the old flames, so they do not pile up, and reads the
    // end time afresh.
    if (fire_) fire_->remove();
    fire_ = addWallFires(map_);
    map_.setBuildingsOnFire(true);
    const double end = _GPHC<HCityWallCommand>()->getStateData().fire_end_time;
    fire_->every(1, [this, end] {
        if (getServerTime() >= end) stopFireEffect();
    });
}

void CityFire::stopFireEffect() {
    if (!fire_) return;
    fire_->remove();
    map_.setBuildingsOnFire(false);
}
