/*
 * Works out who stands at a march's target and how a fight against him ends. cellMet() finds the
 * cell, defenderOf() turns it into a power with soldiers to match, and fight() compares that with
 * strikingPower(). The caller must put the defender into the report before fight(), which adds the
 * wounded and the winner to it. Both sides are measured on one scale of power, and chance plays no
 * part.
 */
#include "localserver/world/kinds/Fight.h"

#include "localserver/buffs/Boosts.h"
#include "localserver/lord/Lord.h"
#include "localserver/lord/OtherLords.h"
#include "localserver/task/Deeds.h"
#include "localserver/world/Cells.h"
#include "localserver/world/MarchLimits.h"
#include "localserver/world/Wonders.h"

#include <algorithm>
#include <cmath>

namespace localserver {

namespace {

Data shareOf(const Data& soldiers, double share) {
    Data part = Data::map();
    for (const auto& [id, count] : soldiers.entries())
        if (const double some = std::floor(count.number() * share); some > 0) part.set(id, some);
    return part;
}

/// What adds to the whole march, its heroes and allies included.
double shareOfAll(const March& march, const char* value, double when) {
    return armyShare(march.caller, value, when) + soldierShare(march.caller, value, when);
}

/// What its soldiers of one kind have besides.
double shareOfKind(const March& march, const std::string& soldier, const char* value, double when) {
    const Data row = march.caller.world.tables.row("soldier", soldier + "_1");
    return typeShare(march.caller, value, when, row["type"].text());
}

Data soldiersOf(double power) {
    // Half of the soldiers go to each of two kinds. A power worth less than two soldiers gives
    // none.
    const double half = std::floor(power / powerOfASoldier / 2);
    return half > 0 ? Data::map({{"S1", half}, {"S2", half}}) : Data::map();
}

double defenceOf(Caller& caller, const Data& cell, double when) {
    constexpr double whole = 100;
    const Data info = cell["info"];
    switch (cellKindOf(cell)) {
        case CellKind::Castle:
            return powerAt(caller, cell["uid"].text(), when);
        case CellKind::Camp:
        case CellKind::Field:  // a part of the lord's army
            // A power stored on the cell goes before the quarter of the lord's own.
            return info.has("power") ? info["power"].number() : powerAt(caller, cell["uid"].text(), when) / 4;
        case CellKind::Monster:
            // A wounded monster is weaker in proportion: a power of 21000 with 40 hp left counts
            // as 8400.
            return info["power"].number() * info["hp"].number() / whole;
        case CellKind::Wonder:
            return garrisonPower(caller, cell, when);
        default:
            return info["power"].number();
    }
}

}  // namespace

ArmyReport defenderOf(Caller& caller, const Data& cell, double when) {
    const bool isWonder = cellKindOf(cell) == CellKind::Wonder;
    const Data lord = lordRecordOf(caller, cell["uid"].text());
    ArmyReport army{.uid = cell["uid"].text(), .name = cell[isWonder ? "gN" : "uN"].text()};
    army.power = defenceOf(caller, cell, when);
    // Derived from the power, so that has to be set first.
    army.soldiers = soldiersOf(army.power);
    for (const auto& [id, hero] : lord["heroes"].entries()) army.heroes.set(id, id);
    return army;
}

Data storesOf(const Data& castle) {
    Data stores = Data::map();
    for (const char* code : {"R", "W", "S", "I", "G"}) stores.set(code, 500 * castle["lv"].whole());
    return stores;
}

Data cellMet(const March& march, double when) {
    // A copy, so that its clock can be turned back without touching the march's own caller.
    Caller then = march.caller;
    then.now = march.record["ordered"].number(march.record["sTime"].number());
    const Data before = cellAt(then, march.target());
    // The first look is at the time of the order. A nest whose season ended while the army was on
    // its way is still met; for other cells the time of arrival counts.
    if (cellKindOf(before) == CellKind::Monster || cellKindOf(before) == CellKind::Nest) return before;
    then.now = when;
    return cellAt(then, march.target());
}

void turnAway(March& march, double when, const Data& cell) {
    MarchReport report = march.newReport(when, cell);
    report.isMet = false;
    march.turnBack(when);
    localserver::report(march.caller, report);
}

double strikingPower(const March& march, double when) {
    double power = march.power() * (1 + shareOfAll(march, "atk", when));
    // Both bonuses apply to the plain power and don't multiply each other. With 1000 in total, 0.2
    // for the whole and 0.1 for a kind worth 600, it is 1200 + 60 = 1260.
    for (const auto& [id, count] : march.soldiers().entries())
        power += powerOf(march.caller, Data::map({{id, count}})) * shareOfKind(march, id, "atk", when);
    return power;
}

void fight(March& march, MarchReport& report) {
    constexpr double most = 0.4;  ///< of an army that has no chance
    // At least 1, so that the sum is never zero, even against an enemy without power.
    const double own = std::max(1.0, strikingPower(march, report.time)), enemyPower = report.other.power,
                 sum = own + enemyPower;
    report.other.hurt = shareOf(report.other.soldiers, most * own / sum);
    // Losses follow the other side's part of the sum. With 3000 against 1000 the enemy has 0.4 *
    // 0.75 = 0.3 wounded and the army 0.1, which a protection of 1.25 lowers to 0.08.
    report.own.hurt = march.wound([&](const std::string& soldier) {
        double protection = 1;
        for (const char* value : {"def", "hp"})
            protection +=
                shareOfAll(march, value, report.time) + shareOfKind(march, soldier, value, report.time);
        return most * enemyPower / sum / protection;
    });
    // A draw is lost. The power was taken before the wounding, so losses don't affect who wins.
    report.isWon = own > enemyPower;
    countDeed(march.caller, report.isWon ? deed::battleWon : deed::battleLost);
}

// Changes only the cell it is given; the caller stores it with changeCell(). The march's id is
// what gathering later checks to see whether the field is still its own.
void occupy(const March& march, Data cell) {
    const Data& state = march.caller.account->state;
    cell.set("marchId", march.id());
    cell.set("uid", state["lord"]["uidk"]);
    cell.set("uN", state["lord"]["name"]);
}

}  // namespace localserver
