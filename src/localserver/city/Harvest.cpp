#include "base/Json.h"
#include "localserver/city/City.h"
#include "localserver/city/Production.h"
#include "localserver/task/Deeds.h"

namespace localserver {

namespace {

/// Producers pay what they have made since their last harvest, as far as they can store it.
const Action harvest("BuildingAction.win", [](Caller& caller, const Data& fields) -> Answer {
    City city(caller);
    city.restProducers();
    for (const Data& slot : readJson(fields["build_list"].text()).data.values()) {
        Data building = city.building(slot);
        const Data effect = city.row(building["build_id"].text(), city.level(slot))["effect"];
        if (!effect["p_target"]) return Answer::refusal("castle_tips13");
        city.earn(effect["p_target"].text(),
                  Production(caller, effect).madeSince(building["start_time"].number()));
        building.set("start_time", city.now());
    }
    countDeed(caller, deed::harvest);
    return Data::map({{"money", city.money()}});
});

}  // namespace

}  // namespace localserver
