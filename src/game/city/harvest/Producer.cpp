#include "game/city/harvest/Producer.h"

#include "base/Log.h"
#include "core/ServerClock.h"
#include "core/player/GuideState.h"
#include "game/city/BuildingTable.h"
#include "game/city/CityMgr.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace {

/// Seconds from one harvest to the next.
double harvestTime() { return isGuideFinished() ? 300 : 30; }

}  // namespace

void Producer::begin() {
    if (getResource().empty())
        log::warn("building ", building_.build_id, " level ", building_.build_lv(), " makes nothing");
    lastTime_ = getServerTime();
    const double passed = lastTime_ - building_.start_time;
    if (passed < 0)
        log::warn("the last harvest on slot ", building_.build_idu, " is still to come: ", passed);
    produced_ = std::clamp(speed() * passed, 0.0, limit());
}

void Producer::goOn() {
    const double now = getServerTime();
    const double passed = std::max(0.0, now - std::exchange(lastTime_, now));
    if (!building_.isWorkedOn()) produced_ = std::min(produced_ + speed() * passed, limit());
}

std::string Producer::getResource() const { return effect()["p_target"].text(); }

bool Producer::isReady() const {
    return produced_ > 0 && getServerTime() - building_.start_time >= harvestTime();
}

double Producer::harvest() {
    const double amount = std::exchange(produced_, 0);
    const std::string resource = getResource();
    building_.start_time = getServerTime();
    gCityMgr->harvests.push(building_.build_idu, resource);
    gUser->setItem(resource, gUser->getItem(resource) + std::floor(amount));
    return amount;
}

Data Producer::effect() const { return building::getEffect(building_.build_id, building_.build_lv()); }

/// Nothing before it has begun.
Data Producer::buff() const {
    const Data buff = building_.effect["buff"];
    return buff["start_time"].number() <= getServerTime() ? buff : Data();
}

double Producer::extra_speed() const {
    const Data research = building_.effect["tech"];
    return research["p_speed"].number() + research["p_speed_union"].number() + buff()["p_speed"].number();
}

double Producer::speed() const { return effect()["p_speed"].number() + extra_speed(); }

double Producer::limit() const { return effect()["h_limit"].number() + buff()["h_limit"].number(); }
