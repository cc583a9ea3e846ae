#include "game/army/hospital/HospitalCure.h"

#include "core/ServerClock.h"
#include "core/Timer.h"
#include "core/messages/Questions.h"
#include "game/army/barracks/BarracksMessages.h"
#include "game/city/BuildingTable.h"
#include "game/city/CityRequests.h"
#include "game/general/JobTimer.h"
#include "game/hud/HudMessages.h"
#include "ui/screens/NotificationCenter.h"

#include <algorithm>
#include <cmath>

namespace {

struct FinishCure {
    static constexpr auto action = "BuildingAction.finishCure";
    int build_idu;
    bool atOnce;
    Data fields() const { return Data::map({{"type", int(atOnce)}, {"build_idu", build_idu}}); }
    struct Answer {};
};

}  // namespace

HospitalCure::State HospitalCure::state() const {
    if (timer_.empty()) return State::None;
    return gTimer->isRunning(timer_) ? State::Running : State::Ended;
}

Building* HospitalCure::getUsedHospital() const {
    for (Building* hospital : buildings_.getAllBuildingsByBuildId(building::hospital))
        if (hospital->curetime > 0) return hospital;
    return getHighestHospital();
}

Building* HospitalCure::getHighestHospital() const {
    return buildings_.getBuildingByBuildId(building::hospital);
}

double HospitalCure::secondsLeft() const {
    const Building* used = getUsedHospital();
    return used ? std::max(0.0, std::ceil(used->curetime - getServerTime())) : 0;
}

void HospitalCure::begin(int build_idu, double end_time) {
    if (Building* hospital = buildings_.getBuildingById(build_idu)) hospital->curetime = end_time;
    renew();
}

void HospitalCure::renew() {
    // The server doesn't tell how long the cure is in all, so the bar keeps the length that it was first
    // given.
    const double total = gTimer->getTotalCount(timer_);
    gTimer->stop(std::exchange(timer_, {}));
    if (const Building* used = getUsedHospital(); used && used->curetime > 0) {
        timer_ = used->getUniqueTimerId("CURE_SOLDIERS");
        startJobTimer({timer_, used->curetime, total}, scope_, [this] { changed(); });
    }
    changed();
}

bool HospitalCure::hurry(int build_idu, double end_time) {
    const Building* hurried = buildings_.getBuildingById(build_idu);
    if (state() != State::Running || !hurried || hurried->build_id != building::hospital) return false;
    getUsedHospital()->curetime = end_time;
    hurryJobTimer(timer_, end_time);
    return true;
}

void HospitalCure::finishCure() { finish(getUsedHospital(), false); }
void HospitalCure::finishAtOnce() { finish(getHighestHospital(), true); }

void HospitalCure::finish(const Building* hospital, bool atOnce) {
    if (!hospital) return;
    requests_.send(FinishCure{hospital->build_idu, atOnce}, [this, atOnce](const auto&) {
        for (Building* each : buildings_.getAllBuildingsByBuildId(building::hospital)) each->curetime = 0;
        renew();
        if (!atOnce) collected();
        tell(RequestSoldierInfo{});
        _GSN(LORD_SWORD_CHANGE{});
    });
}
