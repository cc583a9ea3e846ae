// Other lords' soldiers in the player's city. They stay until he sends them home.

#include "localserver/cityfunctions/Embassy.h"

#include "localserver/city/City.h"
#include "localserver/state/Goods.h"
#include "localserver/world/Troops.h"

#include <algorithm>

namespace localserver {

namespace {

constexpr const char* embassy = "B18";

Data nobody() { return Data::map({{"lord", 0}, {"hero", Data::list()}, {"soldier", Data::list()}}); }
Data nowhere() { return Data::map({{"k", "0"}, {"x", "0"}, {"y", "0"}}); }

const Command view("Req_Embass_Data", [](Caller& caller, const Data&) { tellEmbassy(caller); });

/// 1: the reinforcements; 2: the stationed force.
const Command sendHome("Req_Repatriate_Embass_Data", [](Caller& caller, const Data& body) {
    Data guests = more(caller, "embassy");
    const std::int64_t type = body["type"].whole();
    if (type != 1 && type != 2) return;
    guests.set(type == 1 ? "helpFormation" : "holdFormation", nobody());
    if (type == 2) guests.set("holdLord", nowhere());
    tellEmbassy(caller);
});

/// The other lords don't send anybody by themselves. Nor does any screen ask for it: this is for tests and
/// for trying the embassy by hand. As many come as it has room for.
const Action reinforce("DemandAction.reinforcement", [](Caller& caller, const Data& fields) -> Answer {
    const City city(caller);
    const std::string soldier = fields["soldier"].text();
    const std::int64_t limit =
        city.row(embassy, city.levelOf(embassy))["effect"]["friendly_forces_limit"].whole();
    Data guests = more(caller, "embassy");
    if (!guests["helpFormation"].size()) guests.set("helpFormation", nobody());
    Data soldiers = guests["helpFormation"]["soldier"];
    const std::int64_t count = std::min(countOf(fields["num"]), limit - sizeOf(countsOf(soldiers)));
    if (count <= 0 || !caller.world.tables.row("soldier", soldier + "_1")) return notAllowed();

    const auto kinds = soldiers.values();
    const auto same =
        std::ranges::find_if(kinds, [&](const Data& kind) { return kind["k"].text() == soldier; });
    if (same == kinds.end())
        soldiers.append(Data::map({{"k", soldier}, {"v", count}}));
    else
        Data(*same).set("v", (*same)["v"].whole() + count);
    tellEmbassy(caller);
    return Data::map();
});

}  // namespace

void tellEmbassy(Caller& caller) { caller.push("Ack_Embass_Data", more(caller, "embassy").clone()); }

}  // namespace localserver
