/*
 * Sends the orders for buildings to the server and applies the replies to the city's buildings and
 * queues. A request struct holds the action, its fields and, where the reply matters, how to read
 * it. Replies come later, so the callbacks keep the slot and look the building up again instead of
 * holding the reference they were given. A work that starts goes through BuildQueues::begin and
 * then tellBegun; one that is over goes through BuildQueues::finish, or straight to `ended` if no
 * queue worked on it.
 */
#include "game/city/construction/BuildOrders.h"

#include "core/messages/PushNoticeMessages.h"
#include "core/messages/Questions.h"
#include "game/army/barracks/BarracksMessages.h"
#include "game/buffs/BuffMgr.h"
#include "game/city/BuildingTable.h"
#include "game/city/CityRequests.h"
#include "game/city/construction/BuildQueues.h"
#include "game/city/construction/SecondQueue.h"
#include "game/hud/HudMessages.h"
#include "ui/screens/NotificationCenter.h"
#include "ui/sound/MusicManager.h"

#include <cmath>

namespace {

// The last level with the shield: upgradeEndsShield is true for the step from 7 to 8, not for the
// one from 6 to 7.
constexpr int lastShieldedCastleLevel = 7;

struct AddBuilding {
    static constexpr auto action = "BuildingAction.add";
    BuildOrders::NewBuilding order;
    Data fields() const {
        return Data::map({{"quick", int(order.quick)},
                          {"index", order.slot},
                          {"build_id", order.build_id},
                          {"queue", order.queue}});
    }
    struct Answer {
        Data built;  ///< with the times of the work; nothing for one that is there at once
    };
    static Answer read(const Data& info) { return {info["building"]}; }
};

struct UpgradeBuilding {
    static constexpr auto action = "BuildingAction.buildingUpgrade";
    int build_idu;
    int queue;
    Data fields() const { return Data::map({{"build_idu", build_idu}, {"queue", queue}}); }

    struct Answer {
        Data building;
        double end_time;
    };
    static Answer read(const Data& info) { return {info["building"], info["end_time"].number()}; }
};

struct FinishForFree {
    static constexpr auto action = "BuildingAction.freeBuild";
    int queue;
    Data fields() const { return Data::map({{"queue", queue}}); }
    using Answer = CityAnswer;
    static Answer read(const Data& info) { return Answer::read(info); }
};

struct FinishAtOnce {
    static constexpr auto action = "BuildingAction.immediatelyBuildingUpgrade";
    int build_idu;
    bool raises;  ///< an idle building, not a work that runs
    Data fields() const {
        Data fields = Data::map({{"build_idu", build_idu}});
        // Sent only to raise an idle building; for a work that runs, the field is left out
        // altogether.
        if (raises) fields.set("type", 3);
        return fields;
    }
    using Answer = CityAnswer;
    static Answer read(const Data& info) { return Answer::read(info); }
};

struct MoveBuilding {
    static constexpr auto action = "BuildingAction.move";
    int build_idu;
    int slot;
    Data fields() const { return Data::map({{"build_idu", build_idu}, {"index", slot}}); }
    struct Answer {
        Data moved;
    };
    static Answer read(const Data& info) { return {info["building"]}; }
};

struct RemoveBuilding {
    static constexpr auto action = "BuildingAction.agreeDelet";
    int build_idu;
    Data fields() const { return Data::map({{"build_idu", build_idu}}); }
    struct Answer {};
};

/// The soldiers that a barracks offers depend on its level.
void askForSoldiers(const Building& building) {
    for (const char* barracks : building::barracks)
        if (building.build_id == barracks) tell(RequestSoldierInfo{});
}

void call(const BuildOrders::Accepted& accepted) {
    // `Accepted` is empty by default, and calling an empty std::function throws.
    if (accepted) accepted();
}

}  // namespace

// Comes after BuildQueues::begin, so that whoever hears of the work finds it on the building
// already.
void BuildOrders::tellBegun(const Building& building, int queue) const {
    gMusic->playEffect("building_start_public.mp3");
    _GSN(UPDATE_QUEUE_VIEW{EnumQueue::build});
    tell(PushNotice{PN_ID::BUILD_FREE, queue});
    askForSoldiers(building);
}

void BuildOrders::build(const NewBuilding& order, Accepted accepted) {
    requests_.send(AddBuilding{order}, [this, order, accepted](const Reply<AddBuilding>& reply) {
        // Called before the new building is in the city, so a callback cannot look it up yet.
        call(accepted);
        // One record: what shows the building reads it as soon as it is there.
        Data built = Data::map({{"build_idu", order.slot},
                                {"build_id", order.build_id},
                                {"build_lv", 1},
                                {"start_time", reply.time}});
        // The server's values replace the defaults above. When it sends no building, the slot, the
        // id, level 1 and the start remain, and there is no end.
        for (const auto& [name, value] : reply.answer.built.entries()) built.set(name, value);
        buildings_.takeBuilding(built);
        Building* building = buildings_.getBuildingById(order.slot);
        if (!building) return;
        // An end that is not later than the reply means that the building is there already. It
        // takes no queue and makes no starting sound; only `ended` is emitted.
        if (built["time"].number() <= reply.time) return queues_.ended(*building);
        queues_.begin(*building, order.queue, built["start_time"].number(), built["time"].number(),
                      reply.time);
        tellBegun(*building, order.queue);
    });
}

Cost BuildOrders::upgradeCost(const Building& building) {
    // A copy, so that the shorter time does not get into the table.
    Cost cost = building::getConfigById_Lv(building.build_id, building.build_lv() + 1);
    // A buff of 0.25 divides by 1.25: 1000 seconds become 800.
    cost.need_time = std::floor(cost.need_time / (1 + gBuffMgr->getTimeBuff(BuffMgr::Speed::Build)));
    return cost;
}

bool BuildOrders::upgradeEndsShield(const Building& building) {
    return building.build_id == building::castle && building.build_lv() == lastShieldedCastleLevel &&
           gBuffMgr->checkNewPlayerShield();
}

bool BuildOrders::levelUp(const Building& building, Accepted accepted) {
    const int slot = building.build_idu, queue = queues_.getUnusedQueue();
    const bool areAllBusy = queues_.areAllBusy();
    // The second queue is taken only if its rent lasts for the whole work, buffs included. With
    // 3000 seconds of rent left, a work of 3000 starts, while one of 3600 opens the view to extend
    // the rent. If all queues are busy, the view opens without `extend`.
    if (areAllBusy || (queue == BuildQueues::rentedQueue &&
                       upgradeCost(building).need_time > queues_.getQueueFinishTime())) {
        openBuyQueueView(/*extend=*/!areAllBusy);
        return false;
    }
    // Emitted only once a queue is certain, so that a refused upgrade leaves the output where it
    // is.
    harvestNeeded(building);
    requests_.send(UpgradeBuilding{slot, queue},
                   [this, slot, queue, accepted](const Reply<UpgradeBuilding>& reply) {
                       // Without info in the reply no work has begun: the queues stay as they are
                       // and `accepted` is not called.
                       if (!reply.hasInfo) return;
                       call(accepted);
                       Building* building = buildings_.getBuildingById(slot);
                       if (!building) return;
                       // The reply brings only the end, so its own time serves as the start.
                       queues_.begin(*building, queue, reply.time, reply.answer.end_time, reply.time);
                       tellBegun(*building, queue);
                   });
    return true;
}

void BuildOrders::finishForFree(const Building& building) {
    // The queue's number is copied now, because BuildQueues::end sets the building's `queue_id` to
    // 0 and the notice has to be cancelled under the old number.
    const int slot = building.build_idu, queue = building.queue_id;
    requests_.send(FinishForFree{queue}, [this, slot, queue](const Reply<FinishForFree>& reply) {
        if (Building* building = buildings_.getBuildingById(slot)) queues_.finish(*building, reply.time);
        tell(CancelNotice{PN_ID::BUILD_FREE, queue});
    });
}

void BuildOrders::finishAtOnce(const Building& building, Accepted accepted) {
    const int slot = building.build_idu;
    // Settled when the order is sent and carried in the request. The callback reads it from there,
    // since the building may have changed in the meantime.
    const bool raises = !building.isWorkedOn();
    if (raises) harvestNeeded(building);
    requests_.send(FinishAtOnce{slot, raises}, [this, slot, accepted](const Reply<FinishAtOnce>& reply) {
        if (reply.asked.raises && !reply.answer.building) return;  // only that record brings the new level
        call(accepted);
        Building* building = buildings_.getBuildingById(slot);
        if (!building) return;
        // A work in a queue ends by way of its timer, which leads to `ended`. An idle building
        // that was raised has no timer, so the signal is emitted here. The number is read first,
        // as ending the work clears it.
        if (const int queue = building->queue_id) {
            queues_.finish(*building, reply.time);
            tell(CancelNotice{PN_ID::BUILD_FREE, queue});
        } else {
            queues_.ended(*building);
        }
        askForSoldiers(*building);
        _GSN(LORD_SWORD_CHANGE{});
    });
}

void BuildOrders::move(const Building& building, int slot, Accepted accepted) {
    const int from = building.build_idu;
    requests_.send(MoveBuilding{from, slot}, [this, from, slot, accepted](const Reply<MoveBuilding>& reply) {
        if (!reply.hasInfo) return;
        // Both slots are exchanged before the server's record of the moved building is taken, and
        // `accepted` finds the city in its new order.
        buildings_.move(from, slot);
        buildings_.takeBuilding(reply.answer.moved);
        call(accepted);
    });
}

bool BuildOrders::isRemovable(const Building& building) {
    return building::getType(building.build_id) == "resources" && !building.isWorkedOn();
}

void BuildOrders::remove(const Building& building, Accepted accepted) {
    const int slot = building.build_idu;
    requests_.send(RemoveBuilding{slot}, [this, slot, accepted](const auto&) {
        buildings_.remove(slot);
        // The building is gone from the city by now, so a callback must not use a reference to it
        // that it kept.
        call(accepted);
    });
}
