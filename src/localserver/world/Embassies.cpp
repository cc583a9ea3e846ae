// Soldiers who help in other castles. The shared "embassies" have, for each lord, how many his castle takes
// and how many of other lords are there.

#include "localserver/world/Embassies.h"

#include "localserver/state/StartData.h"
#include "localserver/world/Cells.h"
#include "localserver/world/March.h"
#include "localserver/world/Troops.h"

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

const Command room("Req_Get_GuildMember_Reinforce_DATA", [](Caller& caller, const Data& body) {
    const std::string uid = cellAt(caller, placeOf(body))["uid"].text();
    caller.push("Ack_Reinforce_DATA", Data::map({{"now", helpersOf(caller, uid)},
                                                 {"max", shared(caller)["embassies"][uid]["max"].whole()}}));
});

}  // namespace

bool hasRoomFor(Caller& caller, const std::string& uid, const Data& soldiers) {
    return helpersOf(caller, uid) + sizeOf(countsOf(soldiers)) <=
           shared(caller)["embassies"][uid]["max"].whole();
}

}  // namespace localserver
