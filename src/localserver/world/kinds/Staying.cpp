// Armies that stay where they are sent until they are called home.

#include "localserver/guild/Guilds.h"
#include "localserver/state/Goods.h"
#include "localserver/state/StartData.h"
#include "localserver/world/Cells.h"
#include "localserver/world/Embassies.h"
#include "localserver/world/Troops.h"
#include "localserver/world/Wilds.h"
#include "localserver/world/Wonders.h"
#include "localserver/world/kinds/Fight.h"

namespace localserver {

namespace {

// --- Camps

const char* refuseCamp(Caller& caller, const Data&, const Data& order) {
    // The place is taken from the order, since free ground has no cell to judge by.
    return isFree(caller, placeOf(order)) ? nullptr : "There is no room for a camp.";
}

void pitchCamp(March& march, double when) {
    // The place was free when the order was given, but another may have taken it during the march.
    // Whatever stands there now sends the army away.
    if (const Data taken = cellMet(march, when)) return turnAway(march, when, taken);
    const Place place = march.target();
    Data camp = Data::map({{"k", march.record["kid"]},
                           {"x", place.x},
                           {"y", place.y},
                           {"lv", 1},
                           {"tp", int(CellKind::Camp)},
                           {"info", Data::map({{"id", 1}, {"num", sizeOf(march.soldiers())}})}});
    occupy(march, camp);
    march.stay(when);
    // No end time is given, unlike for the cleared cell in breakCamp: the camp stands until its
    // army leaves.
    changeCell(march.caller, camp);
}

void breakCamp(March& march, double when) {
    // Must be read before turnBack, which ends the stay. An army called back on its way has
    // pitched nothing, and clearing its target then would remove whatever else stands there.
    const bool isPitched = march.state() == MarchState::Stay;
    march.turnBack(when);
    if (isPitched) clearCell(march.caller, march.target(), march.caller.now + regrowth);
}

const MarchRow camps{MarchKind::Camp, {.refuse = refuseCamp, .arrive = pitchCamp, .leave = breakCamp}};

// --- Soldiers for friends

bool isFriendsCastle(Caller& caller, const Data& cell) {
    return cellKindOf(cell) == CellKind::Castle && Guilds(caller).own()["members"].has(cell["uid"].text());
}

const char* refuseGarrison(Caller& caller, const Data& cell, const Data&) {
    return isFriendsCastle(caller, cell) ? nullptr : "Only castles of your guild take a garrison.";
}

// Serves garrisons and help alike.
void stayThere(March& march, double when) { march.stay(when); }

const MarchRow garrisons{MarchKind::Garrison, {.refuse = refuseGarrison, .arrive = stayThere}};

const char* refuseHelp(Caller& caller, const Data& cell, const Data& order) {
    // Wonders come first because they have rules of their own and would fail the castle check
    // below.
    if (cellKindOf(cell) == CellKind::Wonder) return refuseWonderHelp(caller, cell);
    if (!isFriendsCastle(caller, cell)) return "Only your guild takes your help.";
    // Unlike a garrison, help must also fit into the embassy of the castle's owner, counted by the
    // soldiers in the order.
    return hasRoomFor(caller, cell["uid"].text(), order["formation"]["soldier"])
               ? nullptr
               : "The embassy there has no room for so many.";
}

// Reads the kind from the march's own record, not from the map, so leaving and coming home judge
// by the same entry.
bool isAtWonder(const March& march) { return march.record["mapTp"].whole() == int(CellKind::Wonder); }

void departToHelp(March& march, const Data&) {
    // The army joins the wonder's garrison when it sets out, not when it arrives.
    if (isAtWonder(march)) joinGarrison(march);
}

void goHomeFromHelp(March& march, double when) {
    // Undoes the joining in departToHelp. As that happened on departure, this holds for an army
    // called back on its way too.
    if (isAtWonder(march)) leaveGarrison(march);
    march.turnBack(when);
}

const MarchRow help{
    MarchKind::Help,
    {.refuse = refuseHelp, .arrive = stayThere, .leave = goHomeFromHelp, .depart = departToHelp}};

}  // namespace

}  // namespace localserver
