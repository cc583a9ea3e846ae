#include "base/Json.h"
#include "base/Text.h"
#include "localserver/city/City.h"

#include <cmath>

namespace localserver {

namespace {

/// How many of an item the player has bought today, for those that become dearer with each.
Data boughtToday(const Caller& caller) {
    Data state = caller.account->state;
    const double today = std::floor(caller.now / 86400);
    if (state["special_day"].number() != today) {
        state.set("special", Data::map());
        state.set("special_day", today);
    }
    return state["special"];
}

double priceOf(Caller& caller, const std::string& item, std::int64_t count) {
    Tables& tables = caller.world.tables;
    if (!tables.row("lord_power_price", "1")["item_price"].has(item))
        return tables.row("item_sell", item)["D_purchase"].number() * double(count);
    double price = 0;
    std::int64_t bought = boughtToday(caller)[item].whole();
    for (int i = 1; count > 0; ++i) {
        const Data tier = tables.row("lord_power_price", std::to_string(i))["item_price"][item];
        if (!tier) return -1;  // nobody may buy so many
        for (; count > 0 && bought < tier["num"].whole(); ++bought, --count) price += tier["price"].number();
    }
    return price;
}

/// One kind of item, or several in a map.
Data orderIn(const Data& fields) {
    if (fields.has("item")) return readJson(fields["item"].text()).data;
    return Data::map({{fields["item_id"].text(), fields["item_num"].whole()}});
}

const Action buy("ShopAction.buy", [](Caller& caller, const Data& fields) -> Answer {
    const auto order = orderIn(fields).entries();
    double price = 0;
    for (const auto& [item, count] : order) {
        const std::int64_t most = caller.world.tables.row("item_sell", item)["D_num_limit"].whole();
        const double own = priceOf(caller, item, count.whole());
        if (count.whole() < 1 || count.whole() > most || own < 0)
            return Answer::refusal("word_unlockCondition");
        price += own;
    }
    City city(caller);
    if (order.empty() || !city.payDiamonds(price)) return Answer::refusal("msg_code_2");

    Data counts = Data::list();
    for (const auto& [item, count] : order) {
        city.earn(item, count.number());
        Data today = boughtToday(caller);
        if (caller.world.tables.row("lord_power_price", "1")["item_price"].has(item))
            today.set(item, today[item].whole() + count.whole());
        const Data held = caller.account->state["bagView"]["item_list"][item];
        counts.append(Data::map({{"itemId", item}, {"num", held}}));
    }
    return Data::map({{"money", city.money()}, {"syncItem", counts}});
});

}  // namespace

}  // namespace localserver
