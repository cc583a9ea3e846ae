// The lord's prestige, his rank in the peerage that follows from it, and the shop that goes by the rank.

#include "base/Text.h"
#include "localserver/lord/Prestige.h"
#include "localserver/state/Goods.h"

namespace localserver {

namespace {

constexpr int prestigeGained = 1;  ///< a type of the push "COM_REFRESH_INF"

/// His prestige as "exp", and whether others see his rank. Empty for a lord without any.
Data peerage(const Caller& caller) { return more(caller, "peerage"); }

std::int64_t rankOf(const Caller& caller) {
    std::int64_t rank = 1;
    const Data titles = caller.world.tables.rows("lord_prestige_title");
    while (titles[rank + 1] && titles[rank + 1]["prestige_need"].number() <= peerage(caller)["exp"].number())
        ++rank;
    return rank;
}

const Action view("LordAction.nobilityView", [](Caller& caller, const Data&) -> Answer {
    Data nobility = peerage(caller).clone();
    if (nobility.size()) nobility.set("lv", rankOf(caller));
    return Data::map({{"nobility", nobility}});
});

const Action show("LordAction.showNobility", [](Caller& caller, const Data& fields) -> Answer {
    peerage(caller).set("show", int(fields["show"].whole() == 1));
    return Data::map();
});

/// The client adds the goods to its bag by itself.
const Action buy("LordAction.nobilityShopping", [](Caller& caller, const Data& fields) -> Answer {
    const Data good = caller.world.tables.row("lord_prestige_store", text::of(fields["id"].whole()));
    if (!good || rankOf(caller) < good["prestige_title_lv"].whole()) return notAllowed();
    Goods goods(caller);
    if (!goods.pay(Data::map({{good["god_type"].text(), good["price"]}}))) return tooPoor();
    const Data bought = Data::map({{good["item"].text(), good["num"]}});
    goods.addAll(bought);
    return goods.answerWithMoney(Data::map({{"item_list", bought}}));
});

}  // namespace

void gainPrestige(const Caller& caller, const char* deed, std::int64_t level) {
    const std::int64_t gain =
        caller.world.tables.row("lord_prestige_gain", deed)[text::of(level)]["PRES"].whole();
    if (gain <= 0) return;
    Data mine = peerage(caller);
    mine.set("exp", mine["exp"].whole() + gain);
    caller.push("COM_REFRESH_INF", Data::map({{"info", Data::map({{"type", prestigeGained},
                                                                  {"exp", mine["exp"]},
                                                                  {"add_exp", gain},
                                                                  {"lv", rankOf(caller)},
                                                                  {"show", mine["show"].whole()}})}}));
}

}  // namespace localserver
