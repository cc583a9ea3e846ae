// Monsters and their nests.

#include "localserver/buffs/Boosts.h"
#include "localserver/city/City.h"
#include "localserver/state/Goods.h"
#include "localserver/state/Records.h"
#include "localserver/task/Deeds.h"
#include "localserver/world/ActionPower.h"
#include "localserver/world/Cells.h"
#include "localserver/world/Troops.h"
#include "localserver/world/Wilds.h"
#include "localserver/world/kinds/Fight.h"

#include <algorithm>
#include <cmath>

namespace localserver {

namespace {

// Finds the table row for the cell's monster by its type and level together. Without a match the
// result is empty Data, and callers read their fields from that.
Data monsterRow(Caller& caller, const Data& cell) {
    for (const Data& row : caller.world.tables.rows("brannock_monster").values())
        if (row["type"].whole() == cell["info"]["type"].whole() &&
            row["monster_lv"].whole() == cell["lv"].whole())
            return row;
    return {};
}

// A row that names no technology is open to everybody; otherwise the level in the tech view must
// be above 0.
bool knows(const Caller& caller, const Data& technology) {
    return !technology || caller.account->state["techView"]["tech"][technology.text()].whole() > 0;
}

const char* refuseMonster(Caller& caller, const Data& cell, const Data&) {
    if (cellKindOf(cell) != CellKind::Monster) return "The monster is gone.";
    const Data row = monsterRow(caller, cell);
    if (!knows(caller, row["monster_unlock"])) return "Your army doesn't know yet how to fight it.";
    // Having exactly the cost is enough: with a cost of 5, an army leaves at 5 and is refused at
    // 4.
    return actionPower(caller) < row["single_energy"].number() ? "Too little action power is left." : nullptr;
}

// Action power is spent on departure, not when the blow falls. The cost comes from the cell as it
// stands at that moment.
void departForMonster(March& march, const Data&) {
    const Data row = monsterRow(march.caller, cellAt(march.caller, march.target()));
    spendActionPower(march.caller, row["single_energy"].number());
    // The next hunt begins with the same army.
    const Data formation = march.record["formation"];
    Data heroes = Data::list();
    for (const std::string& hero : idsOf(formation["hero"])) heroes.append(hero);
    march.caller.account->state["more"].set(
        "npcFormation",
        Data::map(
            {{"lord", formation["lord"]}, {"hero", heroes}, {"soldier", countsOf(formation["soldier"])}}));
}

/// It loses as much of its health as the army has of its power. What it pays comes with the last blow.
void meetMonster(March& march, double when) {
    // The cell is looked up again on arrival, since the monster may be gone by then.
    Data cell = cellMet(march, when);
    if (cellKindOf(cell) != CellKind::Monster) return turnAway(march, when, cell);

    constexpr double whole = 100;
    const Data row = monsterRow(march.caller, cell);
    const double power = cell["info"]["power"].number(), health = cell["info"]["hp"].number();
    MarchReport report = march.newReport(when, cell);
    report.healthBefore = health;
    // Taken before the fight, so nothing that fight does to the army changes this blow.
    const double strength = strikingPower(march, when) * (1 + boostShare(march.caller, "dmg", when));
    // The blow is the army's share of the monster's power in percent, rounded down, but at least
    // 1. A strength of 500 against a power of 2000 takes 25, so a health of 60 falls to 35. A
    // strength of 10 gives 0.5, which becomes 0 and is raised to 1.
    const double blow = std::max(1.0, std::floor(whole * strength / power));
    report.other = defenderOf(march.caller, cell, when);
    fight(march, report);
    report.healthAfter = std::max(0.0, health - blow);
    // The comparison with 0 is exact because max cuts a larger blow off there.
    report.isWon = report.healthAfter == 0;

    const double until = march.caller.now + regrowth;
    if (report.isWon) {
        countDeed(march.caller, deed::monsterSlain, 1, cell["lv"].text());
        // A clone, so that the report doesn't share its goods with the monster table.
        report.goods = row["reward_show"].clone();
        march.load(report.goods);
        clearCell(march.caller, march.target(), until);
    } else {
        // The lower health is written back to the cell, so hits add up over several marches.
        cell["info"].set("hp", report.healthAfter);
        changeCell(march.caller, cell, until);
    }
    march.turnBack(when);
    localserver::report(march.caller, report);
}

const MarchRow monster{MarchKind::Monster,
                       {.refuse = refuseMonster, .arrive = meetMonster, .depart = departForMonster}};

const char* refuseNest(Caller&, const Data& cell, const Data&) {
    return cellKindOf(cell) == CellKind::Nest ? nullptr : "The nest is gone.";
}

// No depart step: unlike a monster, a nest takes no action power here and asks for no technology.
const MarchRow nest{MarchKind::Nest, {.refuse = refuseNest, .arrive = attackPlace}};

}  // namespace

}  // namespace localserver
