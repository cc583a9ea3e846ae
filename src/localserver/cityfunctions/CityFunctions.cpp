// Sanctuary, ship and watchtower.

#include "base/Json.h"
#include "localserver/state/Goods.h"

#include <cmath>

namespace localserver {

namespace {

// --- Sanctuary

/// Soldiers who hide are out of the player's reach.
void hide(Caller& caller, const Data& soldiers, int way) {
    for (const auto& [id, count] : soldiers.entries()) {
        Data soldier = caller.account->state["soldier_list"][id];
        soldier.set("march", soldier["march"].number() + way * count.number());
    }
}

const Action shelter("Shelter_Soldiers", [](Caller& caller, const Data& fields) -> Answer {
    constexpr double hour = 3600;
    const Data army = readJson(fields["formation"].text()).data;
    const Data soldiers = caller.account->state["soldier_list"];
    for (const auto& [id, count] : army["soldier"].entries())
        if (count.number() > soldiers[id]["sum"].number() - soldiers[id]["march"].number())
            return notAllowed();
    if (caller.account->state["shelter_data"].size()) return notAllowed();
    const double end = std::floor(caller.now) + hour * fields["time_id"].number(1);
    hide(caller, army["soldier"], 1);
    caller.account->state.set("shelter_data", Data::map({{"end_time", end},
                                                         {"time_id", fields["time_id"].whole()},
                                                         {"lord", army["lord"]},
                                                         {"soldier", army["soldier"]}}));
    return Data::map({{"end_time", end}});
});

const Action goBack("Shelter_Soldiers_GoBack", [](Caller& caller, const Data&) -> Answer {
    hide(caller, caller.account->state["shelter_data"]["soldier"], -1);
    caller.account->state.set("shelter_data", {});
    return Data::map();
});

// --- Ship

enum State { Offered = 1, Bought = 2, Locked = 3 };

Data goodsWith(const Caller& caller, const std::string& id) {
    const Data ship = more(caller, "ship");
    return ship["normal"].has(id) ? ship["normal"] : ship["special"];
}

const Action ship("Ship_View_Data",
                  [](Caller& caller, const Data&) -> Answer { return more(caller, "ship").clone(); });

Answer change(Caller& caller, const Data& fields, State from, State to) {
    const std::string id = fields["id"].text();
    Data goods = goodsWith(caller, id);
    if (goods[id].whole() != from) return notAllowed();
    goods.set(id, int(to));
    return Data::map();
}
const Action lock("Ship_Item_Lock",
                  [](Caller& caller, const Data& fields) { return change(caller, fields, Offered, Locked); });
const Action unlock("Ship_Item_Unlock", [](Caller& caller, const Data& fields) {
    return change(caller, fields, Locked, Offered);
});

const Action buy("Ship_Buy_Item", [](Caller& caller, const Data& fields) -> Answer {
    const std::string id = fields["id"].text();
    const Data row = caller.world.tables.row("brannock_boat", id);
    Data offered = goodsWith(caller, id);
    if (!row || !offered[id] || offered[id].whole() == Bought) return notAllowed();
    Goods goods(caller);
    if (!goods.pay(row["consume"])) return tooPoor();
    goods.addAll(row["exchange"]);
    offered.set(id, int(Bought));
    return goods.answer();
});

// --- Watchtower

const Action tower("GET_All_ObservationTower_Data", [](Caller& caller, const Data&) -> Answer {
    return Data::map({{"log", more(caller, "watchtower").clone()}});
});

}  // namespace

}  // namespace localserver
