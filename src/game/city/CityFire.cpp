#include "game/city/CityFire.h"

#include "game/building/BuildingBase.h"
#include "game/building/HCityWallCommand.h"
#include "game/city/CityView.h"
#include "game/core/SceneMgr.h"
#include "game/core/ServerClock.h"
#include "game/net/ProxyManager.h"
#include "game/ui/AnimationManager.h"

namespace {

constexpr Vec2 places[] = {{2385, 980}, {2185, 880}, {2985, 980}, {3085, 980}, {1985, 690}, {2885, 1190}};

}  // namespace

void CityFire::checkIsFire() { _GPHC<HCityWallCommand>()->isBurning() ? playFireEffect() : stopFireEffect(); }

void CityFire::playFireEffect() {
    if (fire_) fire_->remove();
    fire_ = map_.add(std::make_unique<Node>(), SceneMgr::TOP_LEVEL_2 - 1);
    fire_->setName("fire");
    for (const Vec2 place : places)
        fire_->add(gAnimation->getPlayingAnimation("WallFire")).setPosition(place);
    map_.setBuildingsOnFire(true);
    const double end = _GPHC<HCityWallCommand>()->getStateData().fire_end_time;
    fire_->after(float(end - getServerTime()), [this] { stopFireEffect(); });
}

void CityFire::stopFireEffect() {
    if (!fire_) return;
    fire_->remove();
    map_.setBuildingsOnFire(false);
}
