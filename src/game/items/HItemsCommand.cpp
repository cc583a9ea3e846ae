/*
 * Turns server replies and in-game messages about item and currency counts into writes to the bag
 * and the user's score. Counts that replace the old ones go through `set`, which returns the
 * change, and the callers use that to decide what to show as a gain; `addItemNums` takes changes
 * instead of counts. Replies to used items also move the end of a running work, first on the
 * device's timer and then in the city module that owns it, before the views are told to refresh.
 * The proxy at the end sends the requests whose replies come back to the `handleMsg` overloads.
 */
#include "game/items/HItemsCommand.h"

#include "core/LorwickConfig.h"
#include "core/ServerClock.h"
#include "core/Timer.h"
#include "core/messages/Questions.h"
#include "core/messages/SoundMessages.h"
#include "game/army/barracks/BarracksMessages.h"
#include "game/army/hospital/HospitalMessages.h"
#include "game/city/CityShowMessages.h"
#include "game/cityfunctions/CityFunctionMessages.h"
#include "game/hud/HudMessages.h"
#include "game/items/ItemsMessages.h"
#include "game/items/UserItemMgr.h"
#include "game/items/lists/ItemListMessages.h"
#include "game/lord/LordMessages.h"
#include "game/platform/PlatformMessages.h"
#include "game/research/TechnologyMessages.h"
#include "game/shop/ShopMessages.h"
#include "game/wall/WallMessages.h"
#include "net/CommandRows.h"
#include "net/NetMessages.h"
#include "ui/rewards/ResourceGain.h"
#include "ui/rewards/RewardMessages.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"
#include "ui/screens/NotificationCenter.h"

#include <algorithm>

namespace {

const HttpRow<HItemsCommand, HItemsProxy> row{10};

// Empty gains open no view, so callers may pass a map in which nothing has risen. Without a scene
// the gains are dropped, not kept for later; the counts themselves have been written by then.
void showGains(const Data& gains) {
    if (gains.size() && gSceneMgr->hasScene())
        gSceneMgr->getScene().openView(GainReward{.rewards = gains, .flyOnly = true});
}

}  // namespace

HItemsCommand::HItemsCommand() {
    // These counts are written with `silent` true, unlike those of `Request_Bag_Item`, which leave
    // it false.
    gQuestions->obey<UpdateItemNums>(
        scope(), [this](const UpdateItemNums& items) { updateItemNums(readSyncItems(items.list), true); });
    gQuestions->obey<RequestCounts>(scope(), [](const auto&) {
        _GPHP<HItemsProxy>()->requestGetItem();
        _GPHP<HItemsProxy>()->updateMoney();
    });
}

// Writes a new total, not a difference: with 5 in the bag and a `count` of 8 it stores 8 and
// returns 3. When `noteCount` declines the code, nothing is written and 0 comes back, so callers
// show nothing for it.
double HItemsCommand::set(const std::string& code, double count, bool silent) {
    if (!gNetwork->counts.noteCount(code)) return 0;
    if (item::isCurrency(code)) {
        Data score = gUser->getUserInfo()["score"];
        const double before = score[code].number();
        if (score) score.set(code, count);
        return count - before;
    }
    const double before = gItemMgr->getItemById(code);
    // An unchanged count ends here, so neither `setItem` nor `removeItem` runs again for an item
    // that stays at 0.
    if (count == before) return 0;
    gItemMgr->setItem(code, count);
    // The count is stored first; the removal by 0 then takes nothing more off and serves to clear
    // out an item that is used up.
    if (count <= 0) gItemMgr->removeItem(code, 0, silent);
    return count - before;
}

void HItemsCommand::updateItemNum(const std::vector<SyncItem>& counts) {
    for (const auto& [code, count] : counts) set(code, count, true);
}

void HItemsCommand::updateItemNumOne(const std::string& code, double count, bool silent) {
    // The gain carries only the item's id, without an amount, while the two methods for lists pass
    // amounts by code.
    if (set(code, count, silent) > 0) showGains(Data::list({Data::map({{"id", code}})}));
}

void HItemsCommand::updateItemNums(const std::vector<SyncItem>& counts, bool silent) {
    Data risen = Data::map();
    // Both tests are needed: a count that goes from -3 to 0 has risen by 3, yet leaves nothing to
    // show. What is shown is the rise, so 5 to 8 appears as 3.
    for (const auto& [code, count] : counts)
        if (const double more = set(code, count, silent); more > 0 && count > 0) risen.set(code, more);
    showGains(risen);
}

// Takes differences, which may be negative: -2 lowers the count by 2. Such entries are never
// shown, and an item that ends at 0 or below is removed in the same way as in `set`.
void HItemsCommand::addItemNums(const std::vector<SyncItem>& gains, bool silent) {
    Data shown = Data::map();
    for (const auto& [code, num] : gains) {
        if (item::isCurrency(code))
            gItemMgr->addMoney(code, num);
        else
            gItemMgr->addItem(code, num);
        if (num > 0)
            shown.set(code, num);
        else if (!item::isCurrency(code) && gItemMgr->getItemById(code) <= 0)
            gItemMgr->removeItem(code, 0, silent);
    }
    showGains(shown);
}

// `end` is a moment in server time, while the timer takes the time left: an end of 1000 at server
// time 940 sets 60. With a queue and an object the build queue is hurried, with an object alone
// the other city modules are, and without an object only the timer changes. The result is false
// only when the build queue gives no answer or refuses.
bool HItemsCommand::speedUp(const Use_All_Item& used, double end) {
    if (used.timer_id) gTimer->setCountDown(*used.timer_id, end - getServerTime());
    if (used.queue && used.object) {
        if (!ask(HurryBuildQueue{*used.queue, end}).value_or(false)) return false;
        _GSN(UPDATE_QUEUE_VIEW{EnumQueue::build});
    }
    if (used.object && !used.queue) {
        // Nothing here says which module the object belongs to, so institute, hospital, barracks
        // and wall are each told of the same object and end. Only the hospital is asked for an
        // answer, because its queue view is refreshed just when it agrees.
        tell(HurryInstitute{*used.object, end});
        if (ask(HurryHospital{*used.object, end}).value_or(false))
            _GSN(UPDATE_QUEUE_VIEW{EnumQueue::hospital});
        tell(HurryBarracks{*used.object, end});
        _GSN(UPDATE_SOLDIER_DATA{});
        tell(HurryWall{*used.object, end});
    }
    return true;
}

/// The counts of the answer stand already.
void HItemsCommand::handleMsg(const Reply<Use_All_Item>& reply) {
    tell(ItemUsed{reply.asked.itemId, reply.asked.itemNum});
    for (const auto& [code, count] : reply.answer.syncItem)
        if (count > 0 && item::isCurrency(code) && code != "D") showResourceGain(code, count);
    // Without an end time nothing was sped up and the notices below still go out. If `speedUp`
    // fails, they are all skipped.
    if (reply.answer.endTime && !speedUp(reply.asked, *reply.answer.endTime)) return;
    _GSN(PLAY_LVUP_MUSIC{});
    _GSN(SC_USE_ITEM{reply.asked.itemId, reply.answer.info});
    _GSN(UPDATE_USE_ITEM_LIST_VIEW{});
    _GSN(UPDATE_SHIPVIEW{});
    _GSN(UPDATE_SOLDIER_DATA{});
    _GSN(UPDATE_TECHNOLOGYVIEW{});
    _GSN(SC_CITY_WALL_DATA{});
}

void HItemsCommand::handleMsg(const Reply<Build_Use_Item>& reply) {
    const Build_Use_Item& used = reply.asked;
    if (!reply.answer.end_time) return;
    const double end = *reply.answer.end_time;
    if (used.timer_id) gTimer->setCountDown(*used.timer_id, end - getServerTime());
    if (!ask(HurryBuildQueue{used.queue, end}).value_or(false)) return;
    // The answer holds nothing but the end time, so the items used are taken off here by a
    // negative gain. An empty id or a number of 0 means that no item was spent.
    if (!used.item_id.empty() && used.num_item) gItemMgr->addItem(used.item_id, -used.num_item);
    _GSN(UPDATE_USE_ITEM_LIST_VIEW{});
    _GSN(UPDATE_QUEUE_VIEW{EnumQueue::build});
}

void HItemsCommand::handleMsg(const Reply<Buy_Item_By_Diamond>&) {
    _GSN(UPDATE_USE_ITEM_LIST_VIEW{});
    _GSN(UPDATEHAVADATA_LORDMOUNTVIEW{});
}

/// What the list lacks has gone.
void HItemsCommand::handleMsg(const Reply<Request_Bag_Item>& reply) {
    std::vector<SyncItem> counts = reply.answer.item_list;
    // Items that are in the bag but not in the reply are added with the default count of 0, which
    // makes `set` remove them. They are collected before `updateItemNums` runs, so the bag isn't
    // changed while this loop goes through it.
    for (const auto& [id, count] : UserItemMgr::bag().entries())
        if (std::ranges::find(counts, id, &SyncItem::itemId) == counts.end()) counts.push_back({id});
    updateItemNums(counts);
}

void HItemsCommand::handleMsg(const Reply<Update_Money>&) {
    tell(RequestPaymentViewData{.isWaitedFor = false});
}

void HItemsProxy::requestUseItem(const Use_All_Item& use) const {
    // A use that names a build queue goes out as `Build_Use_Item`, so its reply takes the other
    // `handleMsg`. The braces fill the fields by position: `object` becomes `build_idu`, or an
    // empty text if there is none, and the order must follow the struct.
    if (USE_BUILD_ITEM_ACCERATE_INTERFACE && use.queue)
        return requestUseBuildItem(
            {use.object.value_or(""), use.itemId, use.itemNum, *use.queue, use.timer_id});
    sendMsg(use);
}
void HItemsProxy::requestUseBuildItem(const Build_Use_Item& use) const { sendMsg(use); }
void HItemsProxy::requestBuyItem(const std::string& item_id, int item_num) const {
    sendMsg(Buy_Item_By_Diamond{item_id, item_num});
}
void HItemsProxy::requestGetItem() const { sendMsg(Request_Bag_Item{}, {.isWaitedFor = false}); }
void HItemsProxy::updateMoney() const { sendMsg(Update_Money{}, {.isWaitedFor = false}); }
