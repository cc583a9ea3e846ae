#include "localserver/city/City.h"
#include "localserver/state/Goods.h"

#include <cmath>

namespace localserver {

namespace {

Data levels(Caller& caller) { return caller.account->state["techView"]["tech"]; }

void raise(Caller& caller, const std::string& tech) {
    levels(caller).set(tech, levels(caller)[tech].whole() + 1);
}

Data institute(Caller& caller) {
    for (const Data& building : City(caller).buildings().values())
        if (building["build_id"].text() == "B19") return building;
    return {};
}

/// A research whose time is over has its level.
void finishOld(Caller& caller) {
    Data building = institute(caller);
    if (!building["end_time"] || building["end_time"].number() > caller.now) return;
    raise(caller, building["tech_id"].text());
    building.set("tech_id", {});
    building.set("end_time", {});
}

const Action all("GET_All_Technology_Data", [](Caller& caller, const Data&) -> Answer {
    finishOld(caller);
    return Data::map({{"tech", levels(caller).clone()}});
});

const Action study("Study_Technology", [](Caller& caller, const Data& fields) -> Answer {
    finishOld(caller);
    Data building = institute(caller);
    const std::string tech = fields["tech_id"].text();
    const std::int64_t lv = fields["tech_lv"].whole(1);
    if (!building || building["end_time"] || lv != levels(caller)[tech].whole() + 1) return notAllowed();
    const Data row = caller.world.tables.row("brannock_technology", "sourceData")[tech][std::to_string(lv)];
    if (!row) return notAllowed();
    Goods goods(caller);
    if (!goods.pay(row["need_res"])) return tooPoor();
    const double end = std::floor(caller.now) + row["need_time"].number();
    building.set("tech_id", tech);
    building.set("end_time", end);
    return goods.answer(Data::map({{"end_time", end}}));
});

const Action atOnce("Immediately_Study_Technology", [](Caller& caller, const Data& fields) -> Answer {
    finishOld(caller);
    Data building = institute(caller);
    const std::string tech = fields["tech_id"].text();
    Goods goods(caller);
    if (!goods.pay(Data::map({{"D", 20}}))) return tooPoor();
    if (building["tech_id"].text() == tech) {
        building.set("tech_id", {});
        building.set("end_time", {});
    }
    raise(caller, tech);
    return goods.answer();
});

}  // namespace

}  // namespace localserver
