/*
 * Takes a picked item from the tap to the order for the list of `UseItemOfType`. `btnUseItemFun`
 * chooses a path by the type the list was opened for: speed-ups, stamina potions, the recall, or a
 * use for a resource. Most paths suggest a count, let the player change it, ask about waste and
 * then send. Diamonds are checked when an item must be bought on the potion, resource and march
 * paths. Answers of count dialogs and questions are tied to `scope_`, and `finished` ends the flow
 * early.
 */
#include "game/items/lists/views/UseItemFlow.h"

#include "core/Timer.h"
#include "core/messages/Questions.h"
#include "game/city/CityMessages.h"
#include "game/city/CityMgr.h"
#include "game/hud/JumpEntryMgr.h"
#include "game/items/ItemAmountMessages.h"
#include "game/items/ItemRules.h"
#include "game/items/UserItemMgr.h"
#include "game/items/lists/ItemListMessages.h"
#include "game/items/lists/ItemListOrders.h"
#include "game/items/lists/ItemOffers.h"
#include "game/lord/LordPowerPriceTable.h"
#include "game/lord/UserLordMgr.h"
#include "game/shop/ItemSellTable.h"
#include "ui/dialogs/QVMsgBox.h"
#include "ui/dialogs/UserDiamondTips.h"
#include "ui/prompts/Prompts.h"

#include <algorithm>
#include <utility>

namespace {

// A type given by the caller wins. Otherwise it follows from the speed-up asked for, and is 0 for
// other types.
int requestTypeOf(const UseItemOfType& asked) {
    if (asked.requestType) return asked.requestType;
    if (asked.item_type == ITEM_TYPE::SPDS) return UseBuildingItem::Training;
    return asked.item_type == ITEM_TYPE::SPDB ? UseBuildingItem::Construction : 0;
}

bool overfillsWarehouse(const std::string& id, int count) {
    // One resource over its limit is enough. With 9500 in stock, a limit of 12000 and 3 packs of
    // 1000, the 12500 overfill it; exactly 12000 would not. Effects without packs, such as
    // diamonds, are left out.
    return std::ranges::any_of(items[id].effect.entries(), [count](const auto& effect) {
        const auto& [code, each] = effect;
        return packsOfResource(code) &&
               gUser->getItem(code) + each.number() * count > gCityMgr->getStoreLimit(code);
    });
}

/// Goes on at once, or when the player has agreed if the question is `due`.
void askIf(bool due, const Scope& owner, MsgBoxOptions question, std::function<void()> goOn) {
    // If the question is not due, `goOn` runs before this returns; otherwise it runs later, so it
    // must own what it needs.
    if (!due) return goOn();
    createMsgBox(owner, std::move(question), [goOn = std::move(goOn)](const MsgBoxAnswer& answer) {
        answer.close();
        goOn();
    });
}

}  // namespace

double UseItemFlow::nextPotionPrice() {
    // Priced for a single potion, from the number already used, so it has to be asked for anew
    // before each purchase.
    return lordPowerPrice::getAllPrice(dailyPotion, gLordMgr->stamina.getLordUsePowerPotionNum(), 1);
}

void UseItemFlow::btnUseItemFun(const std::string& id, bool isHeld) {
    // The list's type decides, not the picked item's: a list for `SPDS` also offers `SPD` items,
    // and both belong on this path.
    if (isCountedSpeedUp(asked_.item_type)) return speedUp(id, isHeld);
    if (asked_.item_type == ITEM_TYPE::PW) return drink(id, isHeld);
    // Returns in any case, so that a recall item never reaches the count dialog below.
    if (asked_.item_type == ITEM_TYPE::March_Recall) {
        if (id == "RECALL_M" && asked_.onUsed) handOver(id);  // the server buys it if need be
        return;
    }
    // What is missing is the wanted amount less the stock: 12000 wanted, 9500 owned and 1000 per
    // item suggest 3. A stock that already covers the need suggests 0.
    const double missing = asked_.needResNum - gUser->getItem(asked_.needRes);
    askCount(id, isHeld, coveringCount(missing, items[id].effect[asked_.needRes].number()),
             [=, this](int count) { useOther(id, isHeld, count); });
}

void UseItemFlow::askCount(const std::string& id, bool isHeld, int suggested,
                           std::function<void(int)> chosen) {
    // The same question serves both dialogs; only the type it is wrapped in decides which one
    // opens.
    const CityItemCount question{
        id, suggested,
        [chosen = Scoped<int>(scope_, std::move(chosen))](const std::string&, int count) { chosen(count); }};
    if (isHeld)
        gItemMgr->openView(CityUseItem{question});
    else
        gItemMgr->openView(CityBuyItems{question});
}

/// A player who goes to buy diamonds leaves the screen.
bool UseItemFlow::canPay(double price) {
    return hasDiamonds(scope_, price, [this] { finished(); });
}

void UseItemFlow::handOver(const std::string& id) {
    // Callers must have checked that `onUsed` is set, since calling an empty function throws. The
    // screen is finished only if it accepts the item.
    if (asked_.onUsed(id)) finished();
}

void UseItemFlow::speedUp(const std::string& id, bool isHeld) {
    // A march speed-up that is not held skips the count: one is paid for and handed to whoever
    // opened the list.
    if (!isHeld && items[id].type == ITEM_TYPE::March_Accelerate) {
        if (asked_.onUsed && hasDiamonds(scope_, itemSell[id].D_purchase)) handOver(id);
        return;
    }
    const double left = gTimer->getCountDown(asked_.work.timer_id) - BuildQueues::getFreeColdTime();
    askCount(id, isHeld, coveringCount(left, item::getFirstEffect(id)),
             [this, id](int count) { hurryWork(id, count); });
}

void UseItemFlow::hurryWork(const std::string& id, int count) {
    const double seconds = item::getFirstEffect(id) * count;
    // A count of 0, or an item without a positive effect, sends nothing.
    if (seconds <= 0) return;
    const WorkToHurry& work = asked_.work;
    // The order is complete before any question is asked and is copied into the callback, so the
    // answer sends what was chosen. A `build_idu` that is no whole number goes out as 0.
    const UseBuildingItem order{.item_id = id,
                                .num_item = count,
                                .type = requestTypeOf(asked_),
                                .timer_id = work.timer_id,
                                .build_idu = static_cast<int>(text::toWhole(work.build_idu).value_or(0)),
                                .queue_id = work.queue_id};
    // Asks only if time would be wasted. With 2000 seconds left, 3 items of 900 make 2700 and
    // raise the question, while 2 make 1800 and go straight out.
    askIf(seconds > gTimer->getCountDown(work.timer_id), scope_, {.text = "castle_tips9"},
          [order] { tell(order); });
}

void UseItemFlow::drink(const std::string& id, bool isHeld) {
    // If not even one potion fits, the player gets a message and no dialog opens, whether the
    // potion is held or not.
    const int fitting = getFittingPotions(id);
    if (fitting < 1) return showMsg("boss_tips9");
    if (isHeld) {
        // An empty count means that nothing was chosen, and no potion is used.
        gItemMgr->openView(UseItemAmount{.id = id, .num = fitting, .done = [id](std::optional<int> count) {
                                             if (count) gItemMgr->useItem(id, *count);
                                         }});
        return;
    }
    // The price is worked out when the purchase comes back, not when the dialog opens, so potions
    // used in between are counted. The flag passed to the callback plays no part.
    gJumpEntryMgr->goTo(BuyLimitedItem{id, [this, id](bool) {
                                           if (canPay(nextPotionPrice()))
                                               gLordMgr->stamina.addLordStamina(id,
                                                                                LordStamina::Potion::Bought);
                                       }});
}

void UseItemFlow::useOther(const std::string& id, bool isHeld, int count) {
    // The warehouse question comes before the payment check, so a player who declines is not sent
    // off to buy diamonds. Held items skip the payment. `this` and the count are captured because
    // the answer may come later.
    askIf(overfillsWarehouse(id, count), scope_,
          {.text = "castle_tips8", .prompt_key = "itemFull_prompt_key"}, [=, this] {
              if (isHeld || canPay(itemSell[id].D_purchase * count))
                  useForResource(id, count, !isHeld, asked_.needRes, {scope_, [this] { gainShown(); }});
          });
}
