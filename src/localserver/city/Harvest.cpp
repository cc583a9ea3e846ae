#include "base/Json.h"
#include "localserver/city/City.h"
#include "localserver/task/Deeds.h"

#include <algorithm>

namespace localserver {

namespace {

/// Producers pay what they have made since their last harvest, as far as they can store it.
const Action harvest("BuildingAction.win", [](Caller& caller, const Data& fields) -> Answer {
    City city(caller);
    for (const Data& slot : readJson(fields["build_list"].text()).data.values()) {
        Data building = city.building(slot);
        const Data effect = city.row(building["build_id"].text(), city.level(slot))["effect"];
        if (!effect["p_target"]) return Answer::refusal("castle_tips13");
        const double made = effect["p_speed"].number() * (city.now() - building["start_time"].number());
        city.earn(effect["p_target"].text(), std::min(made, effect["h_limit"].number()));
        building.set("start_time", city.now());
    }
    countDeed(caller, deed::harvest);
    return Data::map({{"money", city.money()}});
});

}  // namespace

}  // namespace localserver
