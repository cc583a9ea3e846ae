// What a guild does for its members.

#include "base/Text.h"
#include "localserver/guild/Guilds.h"
#include "localserver/state/Goods.h"

namespace localserver {

namespace {

Data goddess(const Guilds& guilds) {
    return Data::map({{"god_exp", guilds.own()["god_exp"].number()},
                      {"god_lv", guilds.own()["god_lv"].whole(1)},
                      {"cd_time", 0}});
}

const Action list("GET_GUILD_HELP_LIST", [](Caller& caller, const Data&) -> Answer {
    const Guilds guilds(caller);
    if (!guilds.own()) return notAllowed();
    Data info = goddess(guilds);
    info.set("help_list", guilds.own()["helps"].clone());
    return info;
});

/// One more help for a request, which ends with the last one.
void help(const Data& requests) {
    for (const auto& [number, request] : requests.entries()) {
        const std::int64_t helped = request["current"].whole() + 1;
        Data(request).set("current", helped);
        if (helped >= request["max"].whole()) Data(requests).set(number, {});
    }
}
Answer helpFor(Caller& caller, const std::string& wanted) {
    const Data helps = Guilds(caller).own()["helps"];
    if (!helps) return notAllowed();
    for (const auto& [uid, requests] : helps.entries()) {
        if (uid == caller.account->state["uid"].text() || (!wanted.empty() && uid != wanted)) continue;
        help(requests);
        if (requests.size() == 0) Data(helps).set(uid, {});
    }
    return Data::map();
}
const Action all("Help_All", [](Caller& caller, const Data&) { return helpFor(caller, ""); });
const Action one("Help_One",
                 [](Caller& caller, const Data& fields) { return helpFor(caller, fields["fid"].text()); });
const Action log("All_Help_Log", [](Caller&, const Data&) -> Answer {
    return Data::map({{"log", Data::list()}});
});

const Action raise("LV_UP_GODNESS", [](Caller& caller, const Data&) -> Answer {
    const Guilds guilds(caller);
    Data guild = guilds.own();
    const std::int64_t lv = guild["god_lv"].whole(1);
    const Data next = caller.world.tables.row("union_goddess", text::of(lv + 1));
    if (!guild || !next) return notAllowed();
    Goods goods(caller);
    if (!goods.pay(Data::map({{"D", next["need_diamond"]}}))) return tooPoor();
    guild.set("god_lv", lv + 1);
    guild.set("god_exp", next["exp_need"]);
    return goods.answer(goddess(guilds));
});

const Action buy("Buy_Guild_Item", [](Caller& caller, const Data& fields) -> Answer {
    constexpr double price = 100;  // of the guild's money
    Data guild = Guilds(caller).own();
    const double num = fields["buy_num"].number(), cost = price * num,
                 gold = guild["group_gold_cur"].number();
    if (!guild || num <= 0 || cost > gold) return tooPoor();
    guild.set("group_gold_cur", gold - cost);
    Goods goods(caller);
    goods.add(fields["itemid"].text(), num);
    return goods.answer(Data::map({{"group_gold_cur", gold - cost}}));
});

// --- Gifts, by their ids

Data giftView(const Data& guild) {
    return Data::map(
        {{"data", Data::list(guild["gifts"].clone().values())}, {"gift_num", guild["gifts"].size()}});
}
const Action gifts("Guild_Gift_View",
                   [](Caller& caller, const Data&) -> Answer { return giftView(Guilds(caller).own()); });

/// The client puts the items into its bag itself.
const Action open("Open_Guild_Gift", [](Caller& caller, const Data& fields) -> Answer {
    const Data all = Guilds(caller).own()["gifts"];
    const Data gift = all[fields["index"].text()];
    if (!gift) return notAllowed();
    Goods goods(caller);
    goods.addAll(gift["reward"]);
    Data(all).set(fields["index"].text(), {});
    return Data::map(
        {{"reward_list", gift["reward"]}, {"money", caller.account->state["user_info"]["score"].clone()}});
});
const Action openAll("Open_All_Guild_Gift", [](Caller& caller, const Data&) -> Answer {
    Data guild = Guilds(caller).own();
    if (!guild) return notAllowed();
    Goods goods(caller);
    for (const Data& gift : guild["gifts"].values()) goods.addAll(gift["reward"]);
    guild.set("gifts", Data::map());
    Data info = giftView(guild);
    info.set("tipNum", Data::map({{"gift", 0}}));
    return goods.answer(info);
});
const Action remove("Delete_Guild_Gift_One", [](Caller& caller, const Data& fields) -> Answer {
    if (!Guilds(caller).own()) return notAllowed();
    Guilds(caller).own()["gifts"].set(fields["index"].text(), {});
    return Data::map();
});
const Action removeAll("Delete_Guild_Gift_All", [](Caller& caller, const Data&) -> Answer {
    if (!Guilds(caller).own()) return notAllowed();
    Guilds(caller).own().set("gifts", Data::map());
    return Data::map();
});

}  // namespace

}  // namespace localserver
