/*
 * Sends the orders about soldiers: training, dismissing, curing and the request for their
 * additions. Most go through requests_, which shows refusals and takes in a building from the
 * answer before the callback runs; dismissing goes to the network directly, as it needs the
 * refusals too. Training replies are handed on to the barracks command, while dismissing and
 * curing ask for fresh soldier data afterwards. Hospitals are the buildings with the id "B17", and
 * their curetime is the state that these orders share.
 */
#include "game/city/SoldierOrders.h"

#include "base/Json.h"
#include "core/language/LangManager.h"
#include "core/messages/PlotEvents.h"
#include "core/messages/PushNoticeMessages.h"
#include "core/messages/Questions.h"
#include "game/army/barracks/BarracksMessages.h"
#include "game/army/barracks/HBarracksCommand.h"
#include "game/city/CityBuildings.h"
#include "game/city/CityRequests.h"
#include "game/hud/HudMessages.h"
#include "game/task/TaskMessages.h"
#include "net/ProxyManager.h"
#include "ui/prompts/Prompts.h"
#include "ui/screens/NotificationCenter.h"

#include <algorithm>
#include <cmath>

namespace {

struct FireSoldiers {
    static constexpr HttpProxyCode action{"FIRE_SOLDIER"};
    std::string soldier_id;
    int num_soldier;
    std::optional<int> type;
    Data fields() const {
        return Data::map({{"soldier_id", soldier_id}, {"num_soldier", num_soldier}, {"type", type}});
    }
    struct Answer {
        double curetime_cd = 0;  ///< seconds that the hospital still needs
    };
    static Answer read(const Data& info) { return {info["curetime_cd"].number()}; }
};

struct CureSoldiers {
    static constexpr auto action = "BuildingAction.cureSoldier";
    int build_idu;
    std::map<std::string, int> soldiers;
    int type;
    // The counts go out as a map from soldier to number, nested under "cure_json".
    Data fields() const {
        Data counts = Data::map();
        for (const auto& [id, count] : soldiers) counts.set(id, count);
        return Data::map({{"build_idu", build_idu}, {"cure_json", counts}, {"type", type}});
    }
    using Answer = CityAnswer;
    static Answer read(const Data& info) { return Answer::read(info); }
};

struct FinishCure {
    static constexpr auto action = "BuildingAction.finishCure";
    int build_idu;
    Data fields() const { return Data::map({{"type", 0}, {"build_idu", build_idu}}); }
    // Brings no building, unlike the answer to a cure, so finishCure() has to update the hospitals
    // itself.
    struct Answer {};
};

struct SoldierAddition {
    static constexpr auto action = "UserAction.getSoldierAddition";
    using Answer = Data;
};

}  // namespace

/// Also a refusal tells how long the hospital heals.
template <>
struct Reply<FireSoldiers> {
    FireSoldiers asked;
    std::string action, msg;
    double time = 0;
    bool hasInfo = false;
    FireSoldiers::Answer answer{};

    // True means that info came, not that the order was accepted; that is judged by msg.
    explicit operator bool() const { return hasInfo; }
};

void SoldierOrders::train(int build_idu, const std::string& soldier_id, int num, bool quick) {
    requests_.send(Train_Soldier{text::of(build_idu), soldier_id, num, quick},
                   [](const Reply<Train_Soldier>& reply) {
                       // The barracks take in the reply first, so that listeners of the events
                       // below find them up to date.
                       _GPHC<HBarracksCommand>()->handleMsg(reply);
                       // A quick training is already over, so it reports the number trained and
                       // skips the push notice; a normal one reports its start with the soldier's
                       // id.
                       if (reply.asked.quick)
                           return gEvent->dispatchTaskEvent(TRAIN_SOLDIER{reply.asked.num_soldier});
                       tell(PushNotice{PN_ID::SOLDIER_RECRUIT});
                       gEvent->dispatchTaskEvent(StartTrain{reply.asked.soldier_id});
                   });
}

void SoldierOrders::finishTraining(int build_idu, bool atOnce) {
    requests_.send(Finish_Training{text::of(build_idu), atOnce},
                   [](const Reply<Finish_Training>& reply) { _GPHC<HBarracksCommand>()->handleMsg(reply); });
}

void SoldierOrders::fire(const std::string& soldier_id, int num, std::optional<int> type, Fired fired) {
    // CityRequests::send would drop a refusal before the callback, and with it the hospital's new
    // time. So the acceptance is checked by hand further down, after the hospital has been
    // updated.
    gNetwork->request(
        scope_, FireSoldiers{soldier_id, num, type},
        [this, fired = std::move(fired)](const Reply<FireSoldiers>& reply) {
            const FireSoldiers& asked = reply.asked;
            if (Building* hospital = buildings_.getBuildingByBuildId("B17"); hospital && reply.hasInfo) {
                // Seconds left become a moment on the server's clock: a reply at 1000.7 with 120
                // seconds to go gives 1120.
                hospital->curetime = std::floor(reply.time) + reply.answer.curetime_cd;
                hospital->changed();
            }
            if (!CityRequests::isAccepted(reply.action, reply.msg)) return;
            showMsg(_T("barracks_tips2", asked.num_soldier, _T("arms_name_" + asked.soldier_id)));
            tell(RequestSoldierInfo{});
            const auto& soldiers = _GPHC<HBarracksCommand>()->getData().soldierData;
            const auto known = soldiers.find(asked.soldier_id);
            const int had = known == soldiers.end() ? 0 : known->second.currentCanUseNum();
            // The caller gets the number that remains, worked out from the stock held here: 50
            // less 20 leaves 30. An unknown soldier counts as 0, and the result never falls below
            // that.
            if (fired) fired(asked.soldier_id, std::max(0, had - asked.num_soldier));
        });
}

void SoldierOrders::cure(int build_idu, const std::map<std::string, int>& soldiers, bool atOnce,
                         std::function<void()> accepted) {
    // atOnce travels as the number type, 1 or 0. By the time the callback runs, the building from
    // the answer has been taken in.
    requests_.send(CureSoldiers{build_idu, soldiers, atOnce}, [accepted = std::move(accepted)](const auto&) {
        tell(RequestSoldierInfo{});
        if (accepted) accepted();
    });
}

// Prefers a hospital with a curetime set, and otherwise takes the one that the lookup by id gives.
// Null when that finds none, so callers must check.
Building* SoldierOrders::getUsedHospital() const {
    for (Building* hospital : buildings_.getAllBuildingsByBuildId("B17"))
        if (hospital->curetime > 0) return hospital;
    return buildings_.getBuildingByBuildId("B17");
}

void SoldierOrders::finishCure() {
    const Building* used = getUsedHospital();
    if (!used) return;
    // The request names one hospital, but success ends the cure in all of them.
    requests_.send(FinishCure{used->build_idu}, [this](const auto&) {
        for (Building* hospital : buildings_.getAllBuildingsByBuildId("B17")) {
            // The time is cleared before the signals, so that whoever hears them already reads 0.
            hospital->curetime = 0;
            hospital->changed();
            hospital->cureFinished();
        }
        tell(RequestSoldierInfo{});
        _GSN(LORD_SWORD_CHANGE{});
    });
}

void SoldierOrders::requestAddition() {
    // The new additions replace the old ones as a whole; a refusal leaves them as they were.
    requests_.send(SoldierAddition{},
                   [this](const Reply<SoldierAddition>& reply) { additions_ = reply.answer; });
}
