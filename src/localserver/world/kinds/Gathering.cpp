/*
 * Lets an army settle on a field, stay as long as filling up takes and bring the yield home.
 * arrive(), or attackPlace() after a won fight, calls beginGathering(), which marks the field and
 * sets the length of the stay. leave() ends it at any time, pays for the time spent and gives back
 * the field with what remains.
 */
#include "localserver/buffs/Boosts.h"
#include "localserver/task/Deeds.h"
#include "localserver/world/Cells.h"
#include "localserver/world/March.h"
#include "localserver/world/Wilds.h"
#include "localserver/world/kinds/Fight.h"

#include <algorithm>
#include <cmath>

namespace localserver {

namespace {

const char* codeOf(const Data& field) {
    constexpr const char* codes[] = {"R", "W", "S", "I", "G"};
    // Ids outside 1 to 5 are pulled to the nearest end: 3 gives S, 0 gives R and 9 gives G.
    return codes[std::clamp<std::int64_t>(field["info"]["id"].whole(), 1, std::size(codes)) - 1];
}

/// Units a second, for an army that has begun then.
double speedOf(Caller& caller, const Data& field, double begun) {
    const Data row = caller.world.tables.row("brannock_resource", field["info"]["id"].text());
    // The lower limit keeps the division in beginGathering() from meeting a zero in the table. The
    // boost is taken at the start of the stay, so beginGathering() and leave() reckon with the
    // same speed.
    return std::max(0.1, row[field["lv"].text()]["spd_collect"].number()) *
           (1 + boostShare(caller, "collect", begun));
}

bool isOwn(const March& march, const Data& field) { return field["marchId"].text() == march.id(); }

const char* refuse(Caller& caller, const Data& cell, const Data&) {
    if (cellKindOf(cell) != CellKind::Field) return "There is nothing to gather.";
    if (cell["uid"].text() == caller.account->state["lord"]["uidk"].text())
        return "An army of yours is there.";
    return cell.has("uid") ? "Somebody else gathers there." : nullptr;
}

void depart(March& march, const Data&) { countDeed(march.caller, deed::gathering); }

/// A field that somebody has taken in the meantime sends the army home.
void arrive(March& march, double when) {
    const Data field = cellMet(march, when);
    if (refuse(march.caller, field, {})) return turnAway(march, when, field);
    beginGathering(march, when, field);
}

void leave(March& march, double when) {
    Data field = cellAt(march.caller, march.target());
    // An army that is still on its way, or whose field is no longer its own, has gathered nothing
    // and just turns back.
    if (march.state() != MarchState::Stay || !isOwn(march, field)) return march.turnBack(when);

    const double begun = march.record["sTime"].number(), amount = field["info"]["num"].number();
    const double made = (when - begun) * speedOf(march.caller, field, begun);
    // The least of what time, load and field allow, in whole units: an hour at 0.5 a second makes
    // 1800, but a field of 1200 gives only 1200.
    const double gathered = std::floor(std::min({made, march.record["weight"].number(), amount}));
    MarchReport report = march.newReport(when, field);
    report.isWon = true;
    if (gathered > 0) report.goods.set(codeOf(field), gathered);
    march.load(report.goods);
    countDeed(march.caller, deed::gathered, std::int64_t(gathered), codeOf(field));
    march.turnBack(when);

    // With the uid left on it, the field would count as taken for the next army.
    for (const char* ofArmy : {"uid", "uN", "gN", "gid", "marchId"}) field.set(ofArmy, {});
    field["info"].set("num", amount - gathered);
    const double until = march.caller.now + regrowth;
    // A field with something left keeps the smaller amount until it has regrown; an emptied one
    // disappears for as long.
    amount > gathered ? changeCell(march.caller, field, until)
                      : clearCell(march.caller, march.target(), until);
    localserver::report(march.caller, report);
}

const MarchRow row{MarchKind::Gather, {.refuse = refuse, .arrive = arrive, .leave = leave, .depart = depart}};

}  // namespace

void beginGathering(March& march, double when, Data field) {
    occupy(march, field);
    changeCell(march.caller, field);
    const double amount = std::min(march.record["weight"].number(), field["info"]["num"].number());
    // Rounded up so that the full amount is reached by the end. A load of 10000 at 0.6 a second
    // takes 16667 seconds.
    march.stayFor(when, std::max(1.0, std::ceil(amount / speedOf(march.caller, field, when))));
}

}  // namespace localserver
