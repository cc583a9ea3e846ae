// The coin stores of tower and expedition: goods by the lord's band of levels, each bought once, new ones
// every day. The battlefield's store is empty.

#include "base/Text.h"
#include "localserver/state/Chance.h"
#include "localserver/state/Goods.h"
#include "localserver/state/Records.h"

#include <algorithm>

namespace localserver {

namespace {

struct Store {
    // `name` is the key of the store's record in the account, `coin` the good with which it is
    // paid.
    const char *name, *coin;
    const char *goods, *bands, *rules;  ///< tables
};
// These objects have static storage, which the templates below need to take them by reference as
// arguments.
constexpr Store tower{"tower", "DSC", "dungeon_store_item", "dungeon_store_section", "dungeon_chanllenge"};
constexpr Store expedition{"expedition", "EPG", "expedition_store_item", "expedition_store_section",
                           "expedition_general"};

/// The number of the highest band that the lord's level has reached.
std::int64_t bandOf(Caller& caller, const Store& store) {
    const std::int64_t level = caller.account->state["lord"]["lv"].whole();
    const Data bands = caller.world.tables.rows(store.bands);
    // Climbs while a higher band exists and the level is above the current limit. With limits of
    // 30 and 50, level 30 stays in band 1 and level 31 is in band 2. A level above the last limit
    // stays in the last band.
    std::int64_t band = 1;
    while (bands[band + 1] && level > bands[band]["lord_lv_max"].whole()) ++band;
    return band;
}

/// So many goods of each type as the band says. A band without goods takes those of the last one that has
/// some.
Data drawGoods(Caller& caller, const Store& store) {
    const auto rows = caller.world.tables.rows(store.goods).entries();
    const std::int64_t band = bandOf(caller, store);
    // Relies on the rows being ordered by section, so that the last row names the highest one. If
    // goods end at section 5, band 7 draws from section 5 but still takes its numbers per type
    // from band 7.
    const std::int64_t section = std::min(band, rows.back().second["section_id"].whole());
    // `wanted` is counted down during the draw, so it has to be a copy; otherwise the table itself
    // would lose its numbers.
    Data wanted = caller.world.tables.rows(store.bands)[band].clone(), left = Data::map(),
         drawn = Data::list();
    for (const auto& [id, row] : rows)
        if (row["section_id"].whole() == section)
            left.set(row["type"].text(), left[row["type"].text()].whole() + 1);

    // One pass picks exactly as many as wanted, each good with equal odds. With 2 wanted of 5, the
    // first is taken at 2/5; the next then has 1/4 if it was taken, 2/4 if not. Once as many are
    // left as are wanted, each is taken, and at 0 wanted none is. For this `left` must shrink for
    // the goods passed over too.
    for (const auto& [id, row] : rows) {
        if (row["section_id"].whole() != section) continue;
        const std::string type = row["type"].text();
        if (chance(caller) * left[type].number() < wanted[type].number()) {
            drawn.append(Data::map({{"id", Data(id).whole()}, {"b_num", 0}}));
            wanted.set(type, wanted[type].whole() - 1);
        }
        left.set(type, left[type].whole() - 1);
    }
    return drawn;
}

/// Today's `store_id_list` and `r_num`.
Data todayIn(Caller& caller, const Store& store) {
    Data today = mapAt(mapAt(mapAt(caller.account->state, "more"), "stores"), store.name);
    // Every action of a store comes through here, so the first one of a day draws the goods,
    // whichever it is.
    if (isNewDay(caller, today)) {
        today.set("store_id_list", drawGoods(caller, store));
        today.set("r_num", 0);
    }
    return today;
}

template <const Store& store>
Answer view(Caller& caller, const Data&) {
    // The list is cloned for the answer, so the answer stays apart from the record that later
    // purchases change.
    const Data today = todayIn(caller, store);
    return Data::map({{"store_id_list", today["store_id_list"].clone()},
                      {"r_num", today["r_num"]},
                      {"last_time", secondsLeftToday(caller)},
                      {"score", Goods(caller).count(store.coin)}});
}

/// The answer tells the coins alone: the client puts the good into his bag by himself.
template <const Store& store>
Answer buy(Caller& caller, const Data& fields) {
    for (Data offer : todayIn(caller, store)["store_id_list"].values()) {
        if (offer["id"].text() != fields["id"].text()) continue;
        const Data row = caller.world.tables.row(store.goods, offer["id"].text());
        // A good bought up to its limit ends the search and is refused like one that is not on
        // offer today.
        if (offer["b_num"].whole() >= row["limit_num"].whole()) break;
        Goods coins(caller);
        if (!coins.pay(Data::map({{store.coin, row["price"]}}))) return tooPoor();
        // Marks the purchase on the offer in today's list; a later request meets it at the limit
        // test.
        offer.set("b_num", offer["b_num"].whole() + 1);
        // Added through a second Goods object, because `coins` must know of nothing but the
        // payment when it makes the answer.
        Goods(caller).add(row["item"].text(), row["num"].number());
        return coins.answer();
    }
    return notAllowed();
}

template <const Store& store>
Answer reset(Caller& caller, const Data&) {
    Data today = todayIn(caller, store);
    // Prices are listed by the number of the reset: after two resets the third price applies.
    // Where the list ends, so do the resets of the day.
    const std::int64_t number = today["r_num"].whole() + 1;
    const Data price = caller.world.tables.row(store.rules, "store_refresh_price")[number];
    if (!price) return notAllowed();
    Goods coins(caller);
    if (!coins.pay(Data::map({{store.coin, price}}))) return tooPoor();
    today.set("r_num", number);
    // Drawn only after payment. The new offers start with a `b_num` of 0, so a good bought before
    // can be bought again if it comes up.
    today.set("store_id_list", drawGoods(caller, store));
    return coins.answer(Data::map({{"store_id_list", today["store_id_list"].clone()}}));
}

Answer viewBattlefield(Caller& caller, const Data&) {
    return Data::map({{"store_id_list", Data::list()},
                      {"last_time", secondsLeftToday(caller)},
                      {"war_gold", Goods(caller).count("UWC")}});
}

// Nothing is on offer in the battlefield's store, so buying and resetting have nothing to act on.
Answer refuse(Caller&, const Data&) { return notAllowed(); }

const Action actions[] = {
    {"DnfAction.viewShop", view<tower>},
    {"DnfAction.buyItem", buy<tower>},
    {"DnfAction.resetShop", reset<tower>},
    {"AttackExpeditionAction.viewShop", view<expedition>},
    {"AttackExpeditionAction.buyItem", buy<expedition>},
    {"AttackExpeditionAction.resetShop", reset<expedition>},
    {"GroupResAction.viewShop", viewBattlefield},
    {"GroupResAction.buyItem", refuse},
    {"GroupResAction.resetShop", refuse},
};

}  // namespace

}  // namespace localserver
