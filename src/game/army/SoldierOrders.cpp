/*
 * Sends the player's orders for training, dismissal and curing, and on each reply updates the
 * hospital or barracks state and tells the rest of the game. Training and cures go through
 * `CityRequests`; a dismissal goes straight to the network, because its reply matters even when
 * refused. After a dismissal or a cure the soldiers are requested anew. The only states held here
 * are the flag for a running dismissal and the last additions received.
 */
#include "game/army/SoldierOrders.h"

#include "base/Json.h"
#include "core/language/LangManager.h"
#include "core/messages/PlotEvents.h"
#include "core/messages/PushNoticeMessages.h"
#include "core/messages/Questions.h"
#include "game/army/SoldierCosts.h"
#include "game/army/SoldierTable.h"
#include "game/army/barracks/BarracksMessages.h"
#include "game/army/barracks/HBarracksCommand.h"
#include "game/army/hospital/HospitalCure.h"
#include "game/city/CityBuildings.h"
#include "game/city/CityRequests.h"
#include "game/hud/HudMessages.h"
#include "net/ProxyManager.h"
#include "ui/prompts/Prompts.h"
#include "ui/screens/NotificationCenter.h"

#include <algorithm>
#include <cmath>
#include <map>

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
    Data fields() const {
        Data counts = Data::map();
        for (const auto& [id, count] : soldiers) counts.set(id, count);
        return Data::map({{"build_idu", build_idu}, {"cure_json", counts}, {"type", type}});
    }
    using Answer = CityAnswer;
    static Answer read(const Data& info) { return Answer::read(info); }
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

    // True as soon as the reply carries data, which a refusal may do too, so it doesn't mean that
    // the dismissal was accepted.
    explicit operator bool() const { return hasInfo; }
};

void SoldierOrders::train(int build_idu, const std::string& soldier_id, int num, bool quick) {
    requests_.send(Train_Soldier{text::of(build_idu), soldier_id, num, quick},
                   [](const Reply<Train_Soldier>& reply) {
                       // The barracks take in the reply before anyone else hears of the order. The
                       // notice and the task event follow only for training that takes time; a
                       // quick order stops before them.
                       _GPHC<HBarracksCommand>()->handleMsg(reply);
                       if (reply.asked.quick) return;
                       tell(PushNotice{PN_ID::SOLDIER_RECRUIT});
                       gEvent->dispatchTaskEvent(StartTrain{reply.asked.soldier_id});
                   });
}

void SoldierOrders::finishTraining(int build_idu, bool atOnce) {
    _GPHP<HBarracksProxy>()->requestTrainSoldierFinsh(text::of(build_idu), atOnce);
}

void SoldierOrders::fire(const std::string& soldier_id, int num, std::optional<int> type, Fired fired) {
    // Sets the flag and tests its old value in one step. The reply clears it first of all, so that
    // none of the later returns can block the next dismissal.
    if (std::exchange(isFiring_, true)) return;
    gNetwork->request(
        scope_, FireSoldiers{soldier_id, num, type},
        [this, fired = std::move(fired)](const Reply<FireSoldiers>& reply) {
            isFiring_ = false;
            const FireSoldiers& asked = reply.asked;
            // This has to come before the check for acceptance, which leaves on a refusal. The end
            // is the whole second of the reply plus what remains: 1000.7 and 60 give 1060.
            if (const Building* hospital = cure_.getUsedHospital(); hospital && reply.hasInfo)
                cure_.hurry(hospital->build_idu, std::floor(reply.time) + reply.answer.curetime_cd);
            if (!CityRequests::isAccepted(reply.action, reply.msg)) return;
            showMsg(_T("barracks_tips2", asked.num_soldier, _T("arms_name_" + asked.soldier_id)));
            tell(RequestSoldierInfo{});
            // The count is worked out from the stock known here, without waiting for the soldiers
            // just requested: 50 wounded less 20 dismissed leave 30. The lower bound of 0 covers a
            // stock that holds fewer than were dismissed.
            const SoldierDataStruct known = stock::of(asked.soldier_id);
            const int had = asked.type == ofTheWounded ? known.hurt : known.currentCanUseNum();
            if (fired) fired(asked.soldier_id, std::max(0, had - asked.num_soldier));
        });
}

// Without a hospital it returns silently and `accepted` is not called. `atOnce` travels as a
// `type` of 1 or 0, and the reply handler chooses its branch by that same value.
void SoldierOrders::cure(const SoldierCounts& wounded, bool atOnce, std::function<void()> accepted) {
    const Building* hospital = cure_.getHighestHospital();
    if (!hospital) return;
    CureSoldiers order{hospital->build_idu, {}, atOnce};
    for (const auto& [row, num] : wounded)
        if (num > 0) order.soldiers[row->soldier_id] = num;
    // Fixed when the order is sent and rounded up to whole seconds, so 90.2 becomes 91. A reply at
    // 1000.7 then sets the end to 1091.
    const double seconds = std::ceil(cureCost(wounded).need_time);
    requests_.send(order, [this, seconds, accepted = std::move(accepted)](const Reply<CureSoldiers>& reply) {
        if (accepted) accepted();
        if (reply.asked.type == 1) {
            cure_.curedAtOnce();
            _GSN(LORD_SWORD_CHANGE{});
        } else {
            cure_.begin(reply.asked.build_idu, std::floor(reply.time) + seconds);
        }
        tell(RequestSoldierInfo{});
    });
}

// Each reply replaces all additions at once. Until the first one arrives, `getAddition` reads from
// empty data.
void SoldierOrders::requestAddition() {
    requests_.send(SoldierAddition{},
                   [this](const Reply<SoldierAddition>& reply) { additions_ = reply.answer; });
}
