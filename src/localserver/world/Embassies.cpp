// Soldiers who help in other castles. The shared "embassies" have, for each lord, how many his castle takes
// and how many of other lords are there.

#include "localserver/world/Embassies.h"

#include "localserver/state/Goods.h"
#include "localserver/state/StartData.h"
#include "localserver/world/Cells.h"
#include "localserver/world/March.h"
#include "localserver/world/Troops.h"

#include <cmath>

namespace localserver {

namespace {

bool helpsAt(const March& march, const std::string& uid) {
    return march.kind() == MarchKind::Help && march.state() != MarchState::Back &&
           march.record["dstUid"].text() == uid;
}

/// With the player's own, also those on their way.
std::int64_t helpersOf(Caller& caller, const std::string& uid) {
    std::int64_t sum = shared(caller)["embassies"][uid]["now"].whole();
    for (const March& march : marchesOf(caller))
        if (helpsAt(march, uid)) sum += sizeOf(march.soldiers());
    return sum;
}

bool isStationed(const March& march) {
    return march.state() == MarchState::Stay &&
           (march.kind() == MarchKind::Garrison || march.kind() == MarchKind::Help) &&
           march.record["mapTp"].whole() == int(CellKind::Castle);
}

const Command room("Req_Get_GuildMember_Reinforce_DATA", [](Caller& caller, const Data& body) {
    const std::string uid = cellAt(caller, placeOf(body))["uid"].text();
    caller.push("Ack_Reinforce_DATA", Data::map({{"now", helpersOf(caller, uid)},
                                                 {"max", shared(caller)["embassies"][uid]["max"].whole()}}));
});

const Command view("Req_Embass_Data", [](Caller& caller, const Data&) { tellEmbassy(caller); });

/// 1: those who help the player; 2: his own.
const Command sendHome("Req_Repatriate_Embass_Data", [](Caller& caller, const Data& body) {
    if (body["type"].whole() == 1) {
        more(caller, "embassy")
            .set("helpFormation",
                 Data::map({{"lord", 0}, {"hero", Data::list()}, {"soldier", Data::list()}}));
        return tellEmbassy(caller);
    }
    for (March& march : marchesOf(caller)) {
        if (!isStationed(march)) continue;
        ruleOf(march.kind())->leave(march, std::floor(caller.now));
        tellMarch(march);
    }
});

}  // namespace

bool hasRoomFor(Caller& caller, const std::string& uid, const Data& soldiers) {
    return helpersOf(caller, uid) + sizeOf(countsOf(soldiers)) <=
           shared(caller)["embassies"][uid]["max"].whole();
}

void tellEmbassy(Caller& caller) {
    Data push = more(caller, "embassy").clone();
    Data hold = Data::map({{"lord", 0}, {"hero", Data::list()}, {"soldier", Data::list()}});
    for (const March& march : marchesOf(caller)) {
        if (!isStationed(march)) continue;
        const Data formation = march.record["formation"];
        for (const char* list : {"hero", "soldier"})
            for (const Data& entry : formation[list].values()) hold[list].append(entry.clone());
        if (formation["lord"].whole() == 0) continue;
        hold.set("lord", formation["lord"]);
        push.set("holdLord", Data::map({{"k", march.record["kid"]},
                                        {"x", march.target().x},
                                        {"y", march.target().y},
                                        {"uid", march.record["dstUid"]},
                                        {"name", march.record["name"]}}));
    }
    push.set("holdFormation", hold);
    caller.push("Ack_Embass_Data", push);
}

}  // namespace localserver
