// Marches that look or bring something, and go home at once.

#include "localserver/guild/Guilds.h"
#include "localserver/state/Goods.h"
#include "localserver/state/StartData.h"
#include "localserver/task/Deeds.h"
#include "localserver/world/Cells.h"
#include "localserver/world/kinds/Fight.h"

#include <cmath>

namespace localserver {

namespace {

// --- Scouts

const char* refuseScout(Caller& caller, const Data& cell, const Data&) {
    const bool isOwn = cell["uid"].text() == caller.account->state["lord"]["uidk"].text();
    // Nests and wonders can be scouted without an owner. Any other cell needs a uid.
    const bool canBeSeen =
        cellKindOf(cell) == CellKind::Nest || cellKindOf(cell) == CellKind::Wonder || cell.has("uid");
    return canBeSeen && !isOwn ? nullptr : "There is nothing to scout.";
}

void scout(March& march, double when) {
    const Data cell = cellMet(march, when);
    // Asks the same question as at the start, because the target may have vanished or become the
    // player's own. The shield holds the time at which it ends: with 500 there, a scout arriving
    // at 499 is turned away and one at 500 gets through.
    if (refuseScout(march.caller, cell, {}) || cell["info"]["shield"].number() > when)
        return turnAway(march, when, cell);
    MarchReport report = march.newReport(when, cell);
    report.other = defenderOf(march.caller, cell, when);
    // Only a castle counts for the deed and shows its stores; nests and wonders show just their
    // defender.
    if (cellKindOf(cell) == CellKind::Castle) {
        countDeed(march.caller, deed::cityScouted);
        report.goods = storesOf(cell);
    }
    march.turnBack(when);
    localserver::report(march.caller, report);
}

const MarchRow scouts{MarchKind::Scout, {.refuse = refuseScout, .arrive = scout}};

// --- Transports

const char* refuseTransport(Caller& caller, const Data& cell, const Data& order) {
    const bool isFriend = Guilds(caller).own()["members"].has(cell["uid"].text());
    if (cellKindOf(cell) != CellKind::Castle || !isFriend) return "Goods go to members of your guild alone.";
    const Goods goods(caller);
    if (!order["resources"].size()) return "Nothing is loaded.";
    // One bad entry refuses the whole load. Sending all of a resource is allowed: of 500, 500 may
    // go but 501 may not.
    for (const auto& [code, count] : order["resources"].entries()) {
        if (std::string_view("RWSIG").find(code) == std::string_view::npos)
            return "Only resources can be sent.";
        if (countOf(count) == 0 || count.number() > goods.count(code)) return "You have less than that.";
    }
    return nullptr;
}

// The goods leave the stores on departure and travel in the march's record until unloadCarts.
void loadCarts(March& march, const Data& order) {
    Goods goods(march.caller);
    goods.pay(order["resources"]);
    Data counts = Data::list();
    // Runs after the payment, so num is what remains and diff is what went. Sending 200 of 500
    // gives 300 and -200.
    for (const auto& [code, count] : order["resources"].entries())
        counts.append(Data::map({{"itemId", code}, {"num", goods.count(code)}, {"diff", -count.number()}}));
    march.caller.push("Ack_Item_Num", Data::map({{"resItem", counts}}));
    march.load(order["resources"]);
}

/// Nobody there to take them: they come home again.
void unloadCarts(March& march, double when) {
    const Data cell = cellMet(march, when);
    if (cellKindOf(cell) != CellKind::Castle) return turnAway(march, when, cell);
    MarchReport report = march.newReport(when, cell);
    report.other = {.uid = cell["uid"].text(), .name = cell["uN"].text()};
    // The report needs its own copy, since the next line empties the march's goods.
    report.goods = march.record["goods"].clone();
    // Emptied before the army turns back, or it would carry home what it has just delivered. The
    // early return above leaves the goods loaded.
    march.record.set("goods", Data::map());
    march.turnBack(when);
    localserver::report(march.caller, report);
}

const MarchRow carts{MarchKind::Transport,
                     {.refuse = refuseTransport, .arrive = unloadCarts, .depart = loadCarts}};

}  // namespace

}  // namespace localserver
