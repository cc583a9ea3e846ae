/*
 * Uses an item on a building's work or as a city buff, and opens the list of items that hurry a
 * work. Nothing changes until the reply comes; then the stock is brought up to date, a bought item
 * is shown, and the count-down moves to the end that the server names. A work in a building queue
 * goes through BuildQueues, while one inside a building is set on its timer and told to its
 * owners.
 */
#include "game/city/construction/BuildingItems.h"

#include "core/Timer.h"
#include "core/messages/PushNoticeMessages.h"
#include "core/messages/Questions.h"
#include "game/army/barracks/BarracksMessages.h"
#include "game/army/hospital/HospitalMessages.h"
#include "game/city/CityMessages.h"
#include "game/city/CityMgr.h"
#include "game/city/CityShowMessages.h"
#include "game/hud/HudMessages.h"
#include "game/items/HItemsCommand.h"
#include "game/items/UserItemMgr.h"
#include "game/items/lists/CityGainMessages.h"
#include "game/items/lists/ItemListMessages.h"
#include "game/research/TechnologyMessages.h"
#include "net/ProxyManager.h"
#include "ui/rewards/GetItemActionFactory.h"
#include "ui/scenes/SceneMgr.h"
#include "ui/screens/NotificationCenter.h"

#include <algorithm>
#include <cmath>

namespace {

struct UseItem {
    static constexpr auto action = "BuildingAction.buildUseItem";
    UseBuildingItem order;
    Data fields() const {
        Data fields = Data::map({{"item_id", order.item_id}, {"type", order.type}});
        // A buff's item is sent without a number, and slot and queue only when they are not 0.
        if (order.type != UseBuildingItem::CityBuff) fields.set("num_item", order.num_item);
        if (order.build_idu) fields.set("build_idu", order.build_idu);
        if (order.queue_id) fields.set("queue", order.queue_id);
        return fields;
    }
    struct Answer {
        Data building;
        double end_time;
        std::optional<double> item_num;  ///< of a buff's item: how many are left
        GainTimes gain;
    };
    // The optional numbers stay empty when the server leaves them out, which useBuildingItem tells
    // apart from 0 items left.
    static Answer read(const Data& info) {
        const Data gain = info["gain"];
        return {info["building"],
                info["end_time"].number(),
                gain["item_num"].asNumber(),
                {gain["start_time"].asNumber(), gain["end_time"].asNumber()}};
    }
};

/// A training, a cure or a research. Each owner ignores a building that is not its own.
void hurryInside(const UseBuildingItem& order, double end, double time) {
    // An end of 1500 at time 1200.4 sets the timer to 300; one that has passed sets it to 0.
    gTimer->setCountDown(order.timer_id, std::max(0.0, end - std::floor(time)));
    const std::string idu = text::of(order.build_idu);
    tell(HurryBarracks{idu, end});
    tell(HurryInstitute{idu, end});
    // The queue view is refreshed only if the hospital says yes; no answer counts as no.
    if (ask(HurryHospital{idu, end}).value_or(false)) _GSN(UPDATE_QUEUE_VIEW{EnumQueue::hospital});
}

void hurry(const UseBuildingItem& order, double end, double time) {
    Building* building = gCityMgr->buildings.getBuildingById(order.build_idu);
    // Both the building and the order must name a queue. An order without one means the work
    // inside, even while the building itself is being upgraded.
    if (!building || building->queue_id == 0 || order.queue_id == 0) return hurryInside(order, end, time);
    // Copied before the end is moved, since a work that ends sets `queue_id` to 0 and the notice
    // still needs the number.
    const int queue = building->queue_id;
    gCityMgr->queues.setEnd(*building, end, time);
    _GSN(UPDATE_QUEUE_VIEW{EnumQueue::build});
    // While time is left, the notice is sent again after the new end is set; otherwise it is
    // cancelled.
    if (end > std::floor(time))
        tell(PushNotice{PN_ID::BUILD_FREE, queue});
    else
        tell(CancelNotice{PN_ID::BUILD_FREE, queue});
}

}  // namespace

void useBuildingItem(const UseBuildingItem& order) {
    gCityMgr->requests.send(UseItem{order}, [order](const Reply<UseItem>& reply) {
        // Must be asked before the stock changes below, or the last piece of an item would pass
        // for one that was bought.
        const bool wasHeld = gItemMgr->getItemById(order.item_id) > 0;
        // A count from the server replaces the one held; without it, the number used is taken off.
        if (!reply.answer.item_num)
            gItemMgr->removeItem(order.item_id, order.num_item);
        else
            _GPHC<HItemsCommand>()->updateItemNum({{order.item_id, *reply.answer.item_num}});
        // Only a city buff gets as far as telling GainBegan, and a true result keeps the item from
        // being shown a second time.
        const bool isShown =
            order.type == UseBuildingItem::CityBuff && tell(GainBegan{order.item_id, reply.answer.gain});
        if (!wasHeld && !isShown)  // bought for this use
            gSceneMgr->getScene().getUILayer().add(GetItemActionFactory::createActionNode(order.item_id));
        // An order without a timer has no count-down to move.
        if (!order.timer_id.empty()) hurry(order, reply.answer.end_time, reply.time);
    });
}

void showHurryingItems(ITEM_TYPE item_type, const WorkToHurry& work) {
    _GSN(SHOW_USE_ITEM_LIST_VIEW{.show_type = SHOW_USE_ITEM_LIST_VIEW::UnderCountDown,
                                 .item_type = item_type,
                                 .work = work,
                                 .need_num = gTimer->getCountDown(work.timer_id)});
}

void showHurryingItems(const Building& building) {
    // The timer that BuildQueues::begin starts under this name gives the list the seconds left.
    showHurryingItems(ITEM_TYPE::SPDB, {.timer_id = BuildQueues::timerOf(building),
                                        .build_idu = text::of(building.build_idu),
                                        .queue_id = building.queue_id});
}
