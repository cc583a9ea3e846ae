#include "localserver/world/kinds/Fight.h"

#include "localserver/buffs/Boosts.h"
#include "localserver/guild/Guilds.h"
#include "localserver/world/MarchLimits.h"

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

double shareOfAll(const March& march, const char* value, double when) {
    return armyShare(march.caller, value, when) + soldierShare(march.caller, value, when);
}

}  // namespace

Data soldiersOf(double power) {
    const double half = std::floor(power / powerOfASoldier / 2);
    return half > 0 ? Data::map({{"S1", half}, {"S2", half}}) : Data::map();
}

void turnAway(March& march, double when, const Data& cell) {
    MarchReport report = march.newReport(when, cell);
    report.isMet = false;
    march.turnBack(when);
    localserver::report(march.caller, report);
}

double strikingPower(const March& march, double when) {
    return march.power() * (1 + shareOfAll(march, "atk", when));
}

void fight(March& march, double enemyPower, MarchReport& report) {
    constexpr double most = 0.4;  ///< of an army that has no chance
    const double own = std::max(1.0, strikingPower(march, report.time)), sum = own + enemyPower;
    if (!report.other.soldiers.size()) report.other.soldiers = soldiersOf(enemyPower);
    report.other.power = enemyPower;
    report.other.hurt = shareOf(report.other.soldiers, most * own / sum);
    const double defence = 1 + shareOfAll(march, "def", report.time);
    report.own.hurt = march.wound(most * enemyPower / sum / defence);
    report.isWon = own > enemyPower;
}

void occupy(const March& march, Data cell) {
    const Data& state = march.caller.account->state;
    const Data guild = Guilds(march.caller).own();
    cell.set("marchId", march.id());
    cell.set("uid", state["lord"]["uidk"]);
    cell.set("uN", state["lord"]["name"]);
    cell.set("gN", guild["g_s_name"]);
    cell.set("gid", guild["gid"]);
}

}  // namespace localserver
