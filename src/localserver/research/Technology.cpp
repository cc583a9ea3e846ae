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

Data rowOf(Caller& caller, const std::string& tech, std::int64_t lv) {
    return caller.world.tables.row("brannock_technology", "sourceData")[tech][std::to_string(lv)];
}

void clearResearch(Data& building) {
    for (const char* field : {"tech_id", "tech_lv", "end_time"}) building.set(field, {});
}

/// A research whose time is over has its level.
void finishOld(Caller& caller) {
    Data building = institute(caller);
    if (!building["end_time"] || building["end_time"].number() > caller.now) return;
    raise(caller, building["tech_id"].text());
    clearResearch(building);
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
    const Data row = rowOf(caller, tech, lv);
    if (!row) return notAllowed();
    Goods goods(caller);
    if (!goods.pay(row["need_res"])) return tooPoor();
    const double end = std::floor(caller.now) + row["need_time"].number();
    building.set("tech_id", tech);
    building.set("tech_lv", lv);
    building.set("end_time", end);
    return goods.answer(Data::map({{"end_time", end}}));
});

const Action atOnce("Immediately_Study_Technology", [](Caller& caller, const Data& fields) -> Answer {
    finishOld(caller);
    Data building = institute(caller);
    const std::string tech = fields["tech_id"].text();
    City city(caller);
    const bool runs = building["tech_id"].text() == tech;
    const Data next = rowOf(caller, tech, levels(caller)[tech].whole() + 1);
    if (!building || !next) return notAllowed();
    if (runs ? !city.payForTime(building["end_time"].number() - city.now()) : !city.payAtOnce(next))
        return Answer::refusal("word_diamondsIn");
    if (runs) clearResearch(building);
    raise(caller, tech);
    return Data::map({{"money", city.money()}});
});

}  // namespace

}  // namespace localserver
