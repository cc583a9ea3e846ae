// The castle moves.

#include "localserver/items/Items.h"
#include "localserver/state/Chance.h"
#include "localserver/world/Cells.h"
#include "localserver/world/Gate.h"
#include "localserver/world/March.h"

namespace localserver {

namespace {

void moveTo(Caller& caller, Place place, const std::string& item) {
    // Checked before the item is spent, so a refused move costs nothing.
    if (!isFree(caller, place)) return refuseAtGate(caller, "There is no room for a castle.");
    if (!spendAtGate(caller, item)) return;
    // Kept before the state changes, as the old cell has to be told too, or the castle would still
    // be seen there.
    const Place before = ownPlace(caller);
    caller.account->state.set("x", place.x);
    caller.account->state.set("y", place.y);
    tellCell(caller, before);
    tellOwnPlace(caller);
    showOwnCastle(caller);
    // Armies that are away come home to the new place.
    for (March& march : marchesOf(caller)) {
        march.record.set("startPosX", place.x);
        march.record.set("startPosY", place.y);
        tellMarch(march);
    }
}

const Command moveThere("Req_Castle_Transfer_To_Designated_Point", [](Caller& caller, const Data& body) {
    // The item named by the client is the one that gets spent, so no other may pass.
    if (body["itemId"].text() != "TRANSFER_DESIGNATED")
        return refuseAtGate(caller, "This item moves no castle.");
    moveTo(caller, placeOf(body), body["itemId"].text());
});

const Command moveAnywhere("Req_Castle_Transfer_To_Rand_Point", [](Caller& caller, const Data&) {
    constexpr double margin = 40, size = 1024 - 2 * margin;
    // Keeps 40 cells from the edges: a draw of 0 gives 40, one of 0.5 gives 512.
    const auto draw = [&] { return static_cast<std::int64_t>(margin + chance(caller) * size); };
    Place place;
    for (int tries = 0; tries < 100; ++tries) {
        place = {draw(), draw()};
        // Cells exist only where x + y is even: 41,50 becomes 42,50. The margin keeps the step on
        // the map.
        if ((place.x + place.y) % 2) ++place.x;
        if (isFree(caller, place)) break;
    }
    // After 100 misses the last place is passed on all the same; `moveTo` checks it again and
    // refuses before the item is spent.
    moveTo(caller, place, "TRANSFER_RANDOM");
});

}  // namespace

}  // namespace localserver
