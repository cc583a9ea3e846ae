/*
 * Works out limits and prices for the amount dialogs and sends purchases for diamonds. There are
 * three ways to buy, which differ in who reports the outcome: `handleBuyItemInShop` shows a
 * message itself, `buyItemFormShop` leaves it to the caller, and `buyItemFormShopByJson` shows
 * refusals and hands successes on.
 */
#include "game/items/ItemShop.h"

#include "core/language/LangManager.h"
#include "core/messages/Questions.h"
#include "game/items/ItemActions.h"
#include "game/items/ItemAmountMessages.h"
#include "game/lord/LordItemMessages.h"
#include "game/lord/LordPowerPriceTable.h"
#include "game/shop/ItemSellTable.h"
#include "game/shop/ShopMessages.h"
#include "net/http/GameNetwork.h"
#include "net/http/GrantedRequest.h"
#include "ui/prompts/Prompts.h"
#include "ui/screens/NotificationCenter.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace {

struct BuyItems {
    // Shares its action with the purchase of a single item but sends one field, "item", that holds
    // all ids and counts as JSON text.
    static constexpr auto action = Buy_Item_By_Diamond::action;
    ItemCounts items;
    Data fields() const { return Data::map({{"item", writeCounts(items)}}); }
    struct Answer {};
};

}  // namespace

ItemShop::Limits ItemShop::limitsOf(const BuyItemAmount& item) {
    const ItemSellRow& row = itemSell[item.id];
    const bool hasPrice = item.value || itemSell.find(item.id);
    // The step is at least 1, even if the row says 0. A price given by the caller is enough to
    // make an item buyable; the caller's maximum then goes before the row's limit.
    return {.step = std::max(row.D_buy_num, 1),
            .most = hasPrice ? item.maxBuyNum.value_or(row.D_num_limit) : 0};
}

double ItemShop::priceOf(const BuyItemAmount& item, int count) {
    // Items priced by the day cost according to how many were bought today, so a price given in
    // `item.value` isn't looked at for them.
    if (lordPowerPrice::isPricedByDay(item.id))
        return lordPowerPrice::getAllPrice(item.id, ask(PotionsBoughtToday{item.id}).value_or(0), count);
    const double price = count * item.value.value_or(itemSell[item.id].D_purchase);
    // Three items at 0.25 come to 0.75 and cost 1, five at 0.5 come to 2.5 and cost 2, and a price
    // of 0 stays 0.
    return price > 0 && price < 1 ? 1 : std::floor(price);
}

void ItemShop::handleBuyItemInShop(const std::string& id, int count) {
    requestGranted(scope(), Buy_Item_By_Diamond{id, count}, [id, count] {
        showMsg("word_PS");
        // Reports the purchase of an item priced by the day, whose number bought today `priceOf`
        // asks for.
        if (lordPowerPrice::isPricedByDay(id)) tell(PotionsBought{id, count});
    });
}

void ItemShop::buyItemFormShop(const std::string& id, int count, std::function<void(bool)> answered) {
    gNetwork->request(scope(), Buy_Item_By_Diamond{id, count},
                      [answered = std::move(answered)](const Reply<Buy_Item_By_Diamond>& reply) {
                          // The caller may pass an empty function. Nothing is shown here, so a
                          // caller that wants the player to know of a refusal must say so itself.
                          if (answered) answered(bool(reply));
                      });
}

void ItemShop::buyItemFormShopByJson(const Counts& items, std::function<void(const Counts&)> bought) {
    gNetwork->request(scope(), BuyItems{items}, [bought = std::move(bought)](const Reply<BuyItems>& reply) {
        if (reply) {
            if (bought) bought(reply.asked.items);
            return;
        }
        showMsg(_T(reply.msg));
        if (reply.msg == "msg_code_2") _GSN(SHOW_PAYMENT_VIEW{});
    });
}
