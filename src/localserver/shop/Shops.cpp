#include "base/Text.h"
#include "localserver/state/Goods.h"

#include <cmath>

namespace localserver {

namespace {

Data offers(const Caller& caller) { return more(caller, "dailyShop"); }

const Action buy("Diamond_Shop_Buy", [](Caller& caller, const Data& fields) -> Answer {
    const Data row = caller.world.tables.row("diamond_store_FB", fields["id"].text());
    const double num = fields["num"].number();
    if (!row || num <= 0) return notAllowed();
    Goods goods(caller);
    if (!goods.pay(Data::map({{"D", row["need_diamond"]}}), num)) return tooPoor();
    goods.add(row["item"].text(), row["num"].number() * num);
    return goods.answer();
});

const Action daily("Daily_Shop_View_Data",
                   [](Caller& caller, const Data&) -> Answer { return offers(caller).clone(); });

/// The client adds what it has bought, and takes the coins out of the bag.
const Action buyDaily("Daily_Shop_Buy", [](Caller& caller, const Data& fields) -> Answer {
    const std::string id = fields["id"].text(), way = fields["buy_type"].text("1");
    const Data row = caller.world.tables.row("daily_store_item", id);
    Data bought = offers(caller)["buy_arr"];
    if (!row || bought[id].has(way)) return notAllowed();
    Goods goods(caller);
    if (!goods.pay(row["type_price"][way])) return tooPoor();
    const Data items = Data::map({{row["item"].text(), row["num"]}});
    goods.addAll(items);
    if (!bought.has(id)) bought.set(id, Data::map());
    bought[id].set(way, 1);
    return Data::map({{"item_list", items}, {"money", Data::map({{"D", goods.count("D")}})}});
});

const Action refresh("Daily_Shop_Refresh", [](Caller& caller, const Data&) -> Answer {
    constexpr std::int64_t kinds = 21, shown = 3;
    Data shop = offers(caller);
    const std::int64_t used = shop["free_reset"].whole() + 1;
    shop.set("free_reset", used);
    shop.set("buy_arr", Data::map());
    Data list = Data::list();
    for (std::int64_t i = 0; i < shown; ++i) list.append(1 + (used * shown + i) % kinds);
    shop.set("list", list);
    return shop.clone();
});

const Action payment("Payment_View_Data",
                     [](Caller& caller, const Data&) -> Answer { return more(caller, "payment").clone(); });

/// A partner's shop has vouched for the player: the token is his account.
const Action partner(
    "SDK_Login_Pasko",
    [](Caller&, const Data& fields) -> Answer {
        const std::string token = fields["token"].text();
        if (token.empty()) return Answer::refusal("word_LoginFailed");
        return Data::map({{"uid", "pasko_" + token}, {"name", "Pasko"}});
    },
    Login::NotNeeded);

}  // namespace

}  // namespace localserver
