/*
 * Works out what items and resources cost in diamonds, and keeps the day's count of the items that
 * become dearer with each purchase. `priceOf` reads that count and `countPotions` raises it, both
 * through `boughtToday`, which first empties it when a new day has begun.
 */
#include "localserver/items/Prices.h"

#include "base/Text.h"
#include "localserver/login/LoginPart.h"
#include "localserver/state/Goods.h"
#include "localserver/state/Records.h"

#include <algorithm>
#include <cmath>

namespace localserver {

namespace {

/// On a new day empties the counts of potions and of the stamina that they have given.
void beginPotionDay(const Caller& caller) {
    Data state = caller.account->state;
    if (!isNewDay(caller, more(caller, "potions"))) return;
    state.set("special", Data::map());
    for (const char* count : {"p_i_l", "p_i_num"}) state["user_info"].set(count, 0);
}
const CatchUp beforeLogin{CatchUpOrder::Potions, beginPotionDay};

}  // namespace

Data boughtToday(const Caller& caller) {
    // Not left to the login alone, since a player may stay on over the change of day.
    beginPotionDay(caller);
    return caller.account->state["special"];
}

void countPotions(const Caller& caller, const std::string& item, std::int64_t count) {
    Data bought = boughtToday(caller), user = caller.account->state["user_info"];
    bought.set(item, bought[item].whole() + count);
    user.set("p_i_num", user["p_i_num"].whole() + count);
}

double priceOf(Caller& caller, const std::string& item, std::int64_t count) {
    Tables& tables = caller.world.tables;
    if (!tables.row("lord_power_price", "1")["item_price"].has(item))
        return tables.row("item_sell", item)["D_purchase"].number() * double(count);
    double price = 0;
    std::int64_t bought = boughtToday(caller)[item].whole();
    // A tier's `num` counts from the start of the day. With tiers up to 2 at 10 and up to 5 at 20,
    // one already bought and 3 wanted, the price is 10 + 20 + 20 = 50. Running out of tiers gives
    // -1.
    for (int i = 1; count > 0; ++i) {
        const Data tier = tables.row("lord_power_price", std::to_string(i))["item_price"][item];
        if (!tier) return -1;
        for (; count > 0 && bought < tier["num"].whole(); ++bought, --count) price += tier["price"].number();
    }
    return price;
}

double diamondRate(Caller& caller, const std::string& code, double amount) {
    const Data rates = caller.world.tables.row("f_res_buy", code);
    double rate = 0;  // of the first tier that is wide enough, else of the last one
    for (int tier = 1; rates.has(text::of("num", tier)); ++tier) {
        rate = rates[text::of("num", tier)].number();
        if (amount <= rates[text::of("limit_num", tier)].number()) break;
    }
    return rate;
}

Data withDiamondsForMissing(Caller& caller, const Data& cost) {
    constexpr double usualPrice = 10;  // of an item that no shop sells
    const Goods goods(caller);
    Data paid = cost.clone();
    for (const auto& [code, need] : cost.entries()) {
        // What stands in the player's `score` isn't replaced by diamonds: its whole need stays in
        // the cost.
        if (caller.account->state["user_info"]["score"].has(code)) continue;
        const double missing = std::max(0.0, need.number() - goods.count(code));
        const double price = caller.world.tables.row("item_sell", code)["D_purchase"].number(usualPrice);
        // Of 5 needed with 3 in the bag at a price of 10, 3 stay in the cost and 20 diamonds join
        // those that it may hold already.
        paid.set(code, need.number() - missing);
        paid.set("D", paid["D"].number() + missing * price);
    }
    return paid;
}

}  // namespace localserver
