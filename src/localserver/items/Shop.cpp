#include "base/Json.h"
#include "base/Text.h"
#include "localserver/campaign/Campaign.h"
#include "localserver/items/Items.h"
#include "localserver/items/Prices.h"

namespace localserver {

namespace {

/// One kind of item, or several in a map.
Data orderIn(const Data& fields) {
    if (fields.has("item")) return readJson(fields["item"].text()).data;
    return Data::map({{fields["item_id"].text(), fields["item_num"].text()}});
}

const Action buy("Buy_Item_By_Diamond", [](Caller& caller, const Data& fields) -> Answer {
    const Data order = orderIn(fields);
    double price = 0;
    for (const auto& [item, asked] : order.entries()) {
        const std::int64_t count = countOf(asked);
        // The limit is the buy box's. A sweep buys the tickets that it lacks without that box.
        const std::int64_t limit = caller.world.tables.row("item_sell", item)["D_num_limit"].whole();
        if (!count || (count > limit && item != sweepTicket)) return notAllowed();
        const double own = priceOf(caller, item, count);
        if (own <= 0) return notAllowed();
        price += own;
    }
    if (!order.size()) return notAllowed();
    Goods goods(caller);
    if (!goods.pay(Data::map({{"D", price}}))) return tooPoor();
    goods.addAll(order);
    for (const auto& [item, count] : order.entries())
        if (caller.world.tables.row("lord_power_price", "1")["item_price"].has(item))
            countPotions(caller, item, count.whole());
    return goods.answer();
});

// --- Selling. The client takes what it has sold out of its bag by itself.

/// Takes the items of a map written as JSON, and gives for each what `worthOf` says of one.
Answer giveUp(Caller& caller, const Data& json, const std::function<Data(const std::string& item)>& worthOf) {
    const Data counts = readJson(json.text()).data;
    if (!counts.size()) return notAllowed();
    for (const auto& [item, count] : counts.entries())
        if (!countOf(count) || !worthOf(item).size()) return notAllowed();
    if (!Goods(caller).pay(counts)) return tooFewItems();
    Goods gained(caller);
    for (const auto& [item, count] : counts.entries()) gained.addAll(worthOf(item), count.number());
    return gained.answer();
}

const Action resolve("ItemAction.resolveEquip", [](Caller& caller, const Data& fields) {
    return giveUp(caller, fields["item"],
                  [&](const std::string& item) { return itemRow(caller, item)["resolve"]; });
});

const Action sell("ItemAction.sellItems", [](Caller& caller, const Data& fields) {
    return giveUp(caller, fields["item_json"], [&](const std::string& item) {
        const double gold =
            caller.world.tables.row("item_sell", item)["sell"].number(itemRow(caller, item)["sell"].number());
        return gold > 0 ? Data::map({{"G", gold}}) : Data();
    });
});

}  // namespace

}  // namespace localserver
