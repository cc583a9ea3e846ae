/*
 * Turns a finished choice of item and count into server requests and tells the open list how far
 * its need has fallen. A batch use is sent without waiting for an answer here, so the list is
 * updated and perhaps closed at once. Uses for a resource go through a granted request instead,
 * and their effects are shown only in its callback.
 */
#include "game/items/lists/ItemListOrders.h"

#include "core/messages/Questions.h"
#include "engine/Engine.h"
#include "game/items/HItemsCommand.h"
#include "game/items/UserItemMgr.h"
#include "game/items/lists/ItemListMessages.h"
#include "game/items/lists/ItemOffers.h"
#include "game/platform/PlatformMessages.h"
#include "game/shop/ShopMessages.h"
#include "net/ProxyManager.h"
#include "net/http/GrantedRequest.h"
#include "ui/rewards/ResourceGain.h"
#include "ui/screens/NotificationCenter.h"

void useBatch(const SHOW_BATCHUSEVIEW& batch, int count) {
    const auto& [id, need_num, work] = batch;
    Use_All_Item use{.itemId = id, .itemNum = count};
    if (isSpeedUp(items[id].type)) {
        // Two speed-ups of 900 seconds each report 1800 seconds. Other kinds of items send no such
        // message.
        _GSN(UPDATE_USE_ITEM_LIST_NEED_NUM{count * item::getFirstEffect(id)});
        if (!work.build_idu.empty()) use.object = work.build_idu;
        if (work.queue_id) use.queue = text::of(work.queue_id);
        if (!work.timer_id.empty()) use.timer_id = work.timer_id;
    }
    _GPHP<HItemsProxy>()->requestUseItem(use);
    // Without a need, or for a type that covers none, the needed count is 0, so using any item
    // closes the list.
    if (neededToUse(id, need_num) <= count) _GSN(REMOVE_USE_ITEM_LIST_VIEW{});
}

void useForResource(const std::string& id, int count, bool buys, const std::string& needRes, Scoped<> shown) {
    const Use_All_Item use{.itemId = id, .itemNum = count, .isDiamond = buys ? 2 : 1};
    requestGranted(gItemMgr->scope(), use, [=] {
        tell(ItemUsed{id, count});
        const double each = items[id].effect[needRes].number();
        // An item that gives none of the needed resource ends here, so neither the gain nor
        // `shown` follows, though `ItemUsed` has been told.
        if (each <= 0) return;
        showResourceGain(needRes, each * count, Vec2{150, engine().screen().height / 2 - 50});
        shown();
    });
}

int getDailyPotionLimit() { return static_cast<int>(ask(VipEffect{"power_time"}).value_or(0)); }
