/*
 * Keeps the city's cure in step with the hospitals' records and sends the requests that begin and
 * finish it. A curetime above 0 in a hospital's record marks the cure; renew turns that into a
 * timer whenever the city's data is renewed or a reply has changed the record. state() then
 * follows from the timer alone. Views learn of all this through the three signals, so a record has
 * to be changed before renew is called.
 */
#include "game/army/hospital/HospitalCure.h"

#include "core/ServerClock.h"
#include "core/Timer.h"
#include "core/messages/Questions.h"
#include "core/player/SessionStart.h"
#include "game/army/SoldierCosts.h"
#include "game/army/SoldierTable.h"
#include "game/army/barracks/HBarracksCommand.h"
#include "game/army/hospital/HospitalMessages.h"
#include "game/city/BuildingTable.h"
#include "game/city/CityMgr.h"
#include "game/general/JobTimer.h"
#include "game/hud/HudMessages.h"
#include "net/ProxyManager.h"
#include "ui/screens/NotificationCenter.h"

#include <algorithm>
#include <cmath>
#include <map>

namespace {

const SessionStart start("hospital", {[](const Scope&) { gUser->getModule<HospitalCure>(); }});

struct CureSoldiers {
    static constexpr auto action = "BuildingAction.cureSoldier";
    int build_idu;
    std::map<std::string, int> soldiers;
    bool atOnce;
    Data fields() const {
        Data counts = Data::map();
        // Sent as a map from soldier id to count, for instance 40 under one id and 15 under
        // another.
        for (const auto& [id, count] : soldiers) counts.set(id, count);
        return Data::map({{"build_idu", build_idu}, {"cure_json", counts}, {"type", int(atOnce)}});
    }
    using Answer = CityAnswer;
    static Answer read(const Data& info) { return Answer::read(info); }
};

struct FinishCure {
    static constexpr auto action = "BuildingAction.finishCure";
    int build_idu;
    bool atOnce;
    Data fields() const { return Data::map({{"type", int(atOnce)}, {"build_idu", build_idu}}); }
    struct Answer {};
};

std::vector<Building*> hospitals() {
    return gCityMgr->buildings.getAllBuildingsByBuildId(building::hospital);
}
Building* highestHospital() { return gCityMgr->buildings.getBuildingByBuildId(building::hospital); }

}  // namespace

void HospitalCure::init() {
    gCityMgr->renewed.connect(scope(), [this] { renew(); });
    gQuestions->answer<HurryHospital>(scope(), [this](const HurryHospital& order) {
        const auto slot = static_cast<int>(text::toWhole(order.build_idu).value_or(0));
        const Building* building = gCityMgr->buildings.getBuildingById(slot);
        // The slot only has to be that of a hospital; hurry itself looks up the one that holds the
        // cure. Text that isn't a whole number counts as slot 0.
        return building && building->build_id == building::hospital && hurry(order.end_time);
    });
}

HospitalCure::State HospitalCure::state() const {
    if (timer_.empty()) return State::None;
    // The id is kept after the timer has run out, and that is what tells an ended cure from none.
    return gTimer->isRunning(timer_) ? State::Running : State::Ended;
}

Building* HospitalCure::getUsedHospital() const {
    // A curetime in the past still counts, so an ended cure is found until finish sets the field
    // to 0.
    for (Building* hospital : hospitals())
        if (hospital->curetime > 0) return hospital;
    return highestHospital();
}

double HospitalCure::secondsLeft() const {
    const Building* used = getUsedHospital();
    return used ? std::max(0.0, std::ceil(used->curetime - getServerTime())) : 0;
}

void HospitalCure::renew() {
    // The server doesn't tell how long the cure is in all, so the bar keeps the length that it was first
    // given.
    const double total = gTimer->getTotalCount(timer_);
    // Empties timer_ before the records are read, so the state falls back to None if no hospital
    // holds a cure. The total has to be read above, while the id is still known.
    gTimer->stop(std::exchange(timer_, {}));
    if (const Building* used = getUsedHospital(); used && used->curetime > 0) {
        timer_ = used->getUniqueTimerId("CURE_SOLDIERS");
        // At the timer's end only `changed` is emitted; the cure stays in the record and state()
        // gives Ended.
        startJobTimer({timer_, used->curetime, total}, scope(), [this] { changed(); });
    }
    changed();
}

void HospitalCure::begin(const SoldierCounts& wounded, bool atOnce, std::function<void()> accepted) {
    const Building* hospital = highestHospital();
    if (!hospital) return;
    CureSoldiers order{hospital->build_idu, {}, atOnce};
    // Kinds with nobody chosen are left out of the order.
    for (const auto& [row, num] : wounded)
        if (num > 0) order.soldiers[row->soldier_id] = num;
    // Worked out before sending and kept in the handler, because the reply supplies only the
    // moment from which the cure counts.
    const double seconds = std::ceil(cureCost(wounded).need_time);
    const auto taken = [this, seconds, accepted = std::move(accepted)](const Reply<CureSoldiers>& reply) {
        if (accepted) accepted();
        // Healing at once leaves no cure behind, so no curetime is written and no timer started.
        if (reply.asked.atOnce) {
            curedAtOnce();
            _GSN(LORD_SWORD_CHANGE{});
        } else {
            if (Building* used = gCityMgr->buildings.getBuildingById(reply.asked.build_idu))
                used->curetime = std::floor(reply.time) + seconds;
            renew();
        }
        // The counts of wounded have changed in either case, so they are asked for again.
        _GPHP<HBarracksProxy>()->requestSoldierInfo();
    };
    gCityMgr->requests.send(order, taken);
}

bool HospitalCure::hurry(double end_time) {
    Building* used = getUsedHospital();
    if (state() != State::Running || !used) return false;
    // Both have to move: secondsLeft reads the record, while state() reads the timer.
    used->curetime = end_time;
    hurryJobTimer(timer_, end_time);
    return true;
}

void HospitalCure::finishCure() { finish(getUsedHospital(), false); }
void HospitalCure::finishAtOnce() { finish(highestHospital(), true); }

void HospitalCure::finish(const Building* hospital, bool atOnce) {
    if (!hospital) return;
    gCityMgr->requests.send(FinishCure{hospital->build_idu, atOnce}, [this, atOnce](const auto&) {
        // Cleared in all hospitals, so that renew finds no cure and leaves timer_ empty.
        for (Building* each : hospitals()) each->curetime = 0;
        renew();
        // Only a cure that ran its full time is announced; one bought off just emits `changed`
        // through renew.
        if (!atOnce) collected();
        _GPHP<HBarracksProxy>()->requestSoldierInfo();
        _GSN(LORD_SWORD_CHANGE{});
    });
}

bool HospitalCure::needs(const Building& building) {
    return building.build_id == building::hospital && _GPHC<HBarracksCommand>()->hasHurtSoldier();
}
