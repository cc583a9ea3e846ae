// What the castle tells of its city.

#include "localserver/buffs/Boosts.h"
#include "localserver/city/City.h"
#include "localserver/city/Production.h"
#include "localserver/state/Goods.h"
#include "localserver/wall/Wall.h"

#include <cmath>

namespace localserver {

namespace {

/// The screen that the player wants to see. That of the production gets no bonus besides those that the
/// records of the producers have.
const Action view("BuildingAction.viewBuilding", [](Caller& caller, const Data& fields) -> Answer {
    // An empty slot is refused; otherwise the answer just repeats the request.
    if (!City(caller).building(fields["build_idu"])) return notAllowed();
    return Data::map({{"type", fields["type"]}, {"build_idu", fields["build_idu"]}});
});

const Action info("MainCity_Info", [](Caller& caller, const Data&) -> Answer {
    City city(caller);
    // The zeros are there so that a player without soldiers still gets both figures.
    Data figures = Data::map({{"soldier_num", 0}, {"hurt_num", 0}, {"hurt_max", city.beds()}});
    const auto add = [&](const std::string& name, double more) {
        figures.set(name, figures[name].number() + more);
    };
    for (const auto& [slot, building] : city.buildings().entries()) {
        // Uses the finished level, so a building that is being raised still counts with its old
        // one. Rows without a `p_target` produce nothing and are skipped.
        const Data effect = city.row(building["build_id"].text(), city.level(slot))["effect"];
        const std::string code = effect["p_target"].text();
        if (code.empty()) continue;
        const Production production(caller, effect);
        // From a second to an hour, rounded down for each building before adding: two producers
        // with 1.8 an hour each show 2, not 3.
        add("speed_" + code, std::floor(production.speed() * 3600));
        add("limit_" + code, std::floor(production.limit()));
    }
    for (const Data& soldier : caller.account->state["soldier_list"].values()) {
        add("soldier_num", soldier["sum"].number());
        add("hurt_num", soldier["hurt"].number());
    }
    const Data wall = wallOf(caller);
    figures.set("wall_hp", wall["wall_info"]["hp"]);
    figures.set("wall_max_hp", wall["wall_info"]["max_hp"]);
    figures.set("trap_num", 0);
    for (const Data& trap : wall["traps_list"].values()) add("trap_num", trap["sum"].number());
    // Only the highest B2 counts here, unlike the producers above, which add up.
    figures.set("trap_max", city.row("B2", city.levelOf("B2"))["effect"]["trap_num"].whole());
    // 2 while the rented queue lasts, whether or not anybody works in it.
    figures.set("spd_build", city.hasQueue("2") ? 2 : 1);
    figures.set("spd_train", buffShare(caller, "10_spd_train", caller.now));
    return figures;
});

}  // namespace

}  // namespace localserver
