/*
 * Estimates on the client how much a building has produced. begin reckons from the last harvest,
 * goOn adds the time since the previous call, and harvest empties the store, credits the player
 * and queues the slot for the server. Rates come from the level's table row plus the effects in
 * the building's record; a change in those effects makes goOn start over through begin. The result
 * is held to the level's limit, raised by a running buff.
 */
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
    if (lastTime_ < building_.start_time)
        log::warn("the last harvest on slot ", building_.build_idu,
                  " is still to come: ", lastTime_ - building_.start_time);
    told_ = building_.effect;
    // The later of the two times counts, because a record that arrives before the server has
    // handled the harvest can still carry the old start and would bring back what was already
    // taken.
    produced_ = std::clamp(madeSince(std::max(building_.start_time, lastHarvest_)), 0.0, limit());
}

/// A new record tells what was added since the last harvest.
void Producer::goOn() {
    if (building_.effect && !told_.isSame(building_.effect)) return begin();
    // The clock moves on even while the building is worked on, so that time is dropped and not
    // added in one lump afterwards.
    const double since = std::exchange(lastTime_, getServerTime());
    if (!building_.isWorkedOn()) produced_ = std::min(produced_ + madeSince(since), limit());
}

std::string Producer::getResource() const { return effect()["p_target"].text(); }

bool Producer::isReady() const {
    return produced_ > 0 && getServerTime() - building_.start_time >= harvestTime();
}

double Producer::harvest() {
    const double amount = std::exchange(produced_, 0);
    const std::string resource = getResource();
    // Setting the start time also restarts the wait that isReady checks.
    lastHarvest_ = building_.start_time = getServerTime();
    gCityMgr->harvests.push(building_.build_idu, resource);
    // The player's count rises by whole units only, while the caller is given the unrounded
    // amount.
    gUser->setItem(resource, gUser->getItem(resource) + std::floor(amount));
    return amount;
}

Data Producer::effect() const { return building::getEffect(building_.build_id, building_.build_lv()); }

/// Nothing before it has begun, and after its end where the server has told that.
Data Producer::buff() const {
    const Data buff = building_.effect["buff"];
    const double now = getServerTime();
    // With no end given, now + 1 stands in for it, which is always later than now, so the buff
    // counts as running.
    return buff["start_time"].number() <= now && now < buff["end_time"].number(now + 1) ? buff : Data();
}

double Producer::lastingExtra() const {
    const Data research = building_.effect["tech"];
    return research["p_speed"].number() + research["p_speed_union"].number();
}

double Producer::extra_speed() const { return lastingExtra() + buff()["p_speed"].number(); }

double Producer::madeSince(double time) const {
    const Data buff = building_.effect["buff"];
    // Only the part of the span that the buff covers earns its extra. From 100 to 200 with a buff
    // from 150 to 180, buffed is 30; at 2 a second and 1 more from the buff that makes 200 + 30 =
    // 230. A span that misses the buff would come out negative and is raised to 0.
    const double now = getServerTime(), end = std::min(now, buff["end_time"].number(now)),
                 buffed = std::max(0.0, end - std::max(time, buff["start_time"].number()));
    return (effect()["p_speed"].number() + lastingExtra()) * std::max(0.0, now - time) +
           buff["p_speed"].number() * buffed;
}

double Producer::limit() const { return effect()["h_limit"].number() + buff()["h_limit"].number(); }
