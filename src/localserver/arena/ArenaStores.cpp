// The arenas' shops: points for goods, so many of each a day or once for all.

#include "base/Text.h"
#include "localserver/arena/Contender.h"
#include "localserver/items/Items.h"
#include "localserver/lord/Lord.h"
#include "localserver/state/Records.h"

namespace localserver {

namespace {

// Shows what the player has bought in an arena's shop and sells him more. Both actions work on the
// "store" part of his record, page by page, where each item has the number bought so far. buy
// finds the item's row, checks limit and rank, takes the points, notes the new total and hands out
// the goods.
template <const ArenaKind& kind>
Answer view(Caller& caller, const Data&) {
    const Contender self = Contender::visit(caller, kind);
    Data pages = Data::map();
    for (const auto& [page, bought] : self.record["store"].entries())
        if (bought.size()) pages.set(page, bought.clone());
    return Data::map({{"item_list", pages}, {"last_time", secondsLeftToday(caller)}});
}

Data rowOf(Caller& caller, const ArenaKind& kind, const std::string& page, const std::string& item) {
    // An item that isn't on this page gives an empty row, which buy refuses.
    for (const Data& row : caller.world.tables.row(kind.store, page).values())
        if (row["item"].text() == item) return row;
    return {};
}

template <const ArenaKind& kind>
Answer buy(Caller& caller, const Data& fields) {
    Contender self = Contender::visit(caller, kind);
    const std::string page = fields["page"].text(), item = fields["itemid"].text();
    const Data row = rowOf(caller, kind, page, item);
    const std::int64_t count = countOf(fields["buy_num"]);
    Data bought = mapAt(mapAt(self.record, "store"), page);
    const std::int64_t total = bought[item]["buy_num"].whole() + count;
    // With a limit of 5 and 3 bought, 2 more pass and 3 don't. Where no rank is needed, the
    // player's own stands in and passes. With 10 needed, rank 10 may buy and 11 may not.
    if (!row || count == 0 || total > row["limit_num"].whole() ||
        self.rank() > row["need_rank"].whole(self.rank()))
        return notAllowed();

    Goods coins(caller);
    // Payment comes last of the checks, and the total is noted only once it has succeeded.
    if (!coins.pay(Data::map({{row["score_item"].text(), row["need_score"]}}), double(count)))
        return Answer::refusal("msg_code_809");
    bought.set(item, Data::map({{"buy_num", total}}));
    Data info = Data::map({{"buy_num", total}});
    const std::string coin = row["score_item"].text();
    info.set(coin == kind.points.front() ? "scores" : "scores2", coins.count(coin));

    // The limit counts purchases, not units: 2 purchases of 5 each give 10 units.
    const std::int64_t units = count * row["num"].whole();
    // Equipment is made as single pieces, which the client gets as a list. Other goods need just
    // their name and number.
    if (kindOf(caller, item) == ItemKind::Equipment) {
        info.set("equip_list", givePieces(caller, item, units));
    } else {
        Goods(caller).add(item, double(units));
        info.set("item", item);
        info.set("itemnum", units);
    }
    return coins.answer(info);
}

const Action actions[] = {
    {"AttackArenaAction.arenaStore", view<ownArena>},
    {"AttackArenaAction.buyItem", buy<ownArena>},
    {"ArenaAction.store", view<crossArena>},
    {"ArenaAction.buyItem", buy<crossArena>},
};

}  // namespace

}  // namespace localserver
