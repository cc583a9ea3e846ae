/*
 * Gives each row of the use list its texts and price and acts on its button according to the
 * item's type. City buffs and march speed-ups are requested from here, after a check of the
 * diamonds if the bag has none. Other speed-ups, resource packs and action point items open a
 * batch dialog, for using if held and for buying if not. The row keeps a reference to the list's
 * options, so a click works with the need as it is then.
 */
#include "game/items/lists/views/UseItemCell.h"

#include "core/messages/SoundMessages.h"
#include "game/buffs/HCityIncreaseCommand.h"
#include "game/city/construction/BuildQueues.h"
#include "game/items/ItemRules.h"
#include "game/items/UserItemMgr.h"
#include "game/items/lists/ItemListMessages.h"
#include "game/items/lists/ItemOffers.h"
#include "game/shop/ItemSellTable.h"
#include "game/world/SWorldProxy.h"
#include "net/ProxyManager.h"
#include "ui/dialogs/UserDiamondTips.h"
#include "ui/icons/ItemTexts.h"
#include "ui/screens/NotificationCenter.h"

#include <algorithm>

namespace {

/// The server buys such an item if the bag lacks it, and uses it in the same step.
bool isUsedAtOnce(ITEM_TYPE type) { return isCityBuff(type) || type == ITEM_TYPE::March_Accelerate; }

bool canAfford(const std::string& id, bool isHeld) {
    // A held item costs nothing, so the diamonds are not even checked for it.
    return isHeld || hasDiamonds(gItemMgr->scope(), itemSell[id].D_purchase);
}

void startCityBuff(const std::string& id, bool isHeld) {
    if (!canAfford(id, isHeld)) return;
    // The request and the closing of the list wait in the callback, so neither happens unless
    // `confirmCityBuff` calls it.
    confirmCityBuff(id, [id] {
        _GPHP<HCityIncreaseProxy>()->requestUseIncreaseItem(id);
        _GSN(REMOVE_USE_ITEM_LIST_VIEW{});
    });
}

void hurryMarch(const std::string& id, bool isHeld, const std::string& marchId) {
    if (!canAfford(id, isHeld)) return;
    // The request comes first in the condition, so it is made whether or not the item is held. The
    // list closes only if it succeeded with a held item; after a purchase it stays open.
    if (_GPSP<SWorldProxy>()->requestMarchAccelerate(marchId, id) && isHeld)
        _GSN(REMOVE_USE_ITEM_LIST_VIEW{});
}

void askCount(const std::string& id, bool isHeld, const SHOW_USE_ITEM_LIST_VIEW& list) {
    // A copy, so that taking off the free time leaves the list's own need alone. With 1000 seconds
    // left and 300 free, the dialog gets 700; with 200 left it gets 0, not a negative need.
    std::optional<double> need = list.need_num;
    // The last minutes of a construction are free.
    if (need && list.work.queue_id) need = std::max(0.0, *need - BuildQueues::getFreeColdTime());
    if (isHeld)
        _GSN(SHOW_BATCHUSEVIEW{.item_id = id, .need_num = need, .options = list.work});
    else
        _GSN(SHOW_BATCHBUYVIEW{.item_id = id, .need_num = need});
}

void useBtnCallback(const std::string& id, bool isHeld, const SHOW_USE_ITEM_LIST_VIEW& list) {
    const ITEM_TYPE type = items[id].type;
    // The order matters: `isSpeedUp` is true for `March_Accelerate` too, so the march has to be
    // tested before it or it would end in a count dialog.
    if (isCityBuff(type))
        startCityBuff(id, isHeld);
    else if (type == ITEM_TYPE::March_Accelerate)
        hurryMarch(id, isHeld, list.march.marchId);
    else if (isSpeedUp(type) || packsOfType(type) || type == ITEM_TYPE::EN)
        askCount(id, isHeld, list);
    _GSN(PLAY_DEFAULT_MUSIC{});
}

}  // namespace

UseItemCell::UseItemCell(const std::string& id, const SHOW_USE_ITEM_LIST_VIEW& options)
    : ItemOfferRow({.id = id,
                    .description = describeItem(id),
                    .buyCaption = isUsedAtOnce(items[id].type) ? "teleport_function_17" : "word_buy",
                    .price = itemSell[id].D_purchase,
                    .picked = [id, &options](bool isHeld) { useBtnCallback(id, isHeld, options); }}) {}
