/*
 * Works out an army's travel time, size limit, load and power from the tables, the castle's level,
 * buffs and heroes. The sums over soldiers go through sumOf, which weighs each count with a field
 * of the soldier's row. Nothing is refused here: callers compare the results with what an order
 * asks for.
 */
#include "localserver/world/MarchLimits.h"

#include "base/Text.h"
#include "localserver/buffs/Boosts.h"
#include "localserver/city/City.h"
#include "localserver/state/Goods.h"

#include <algorithm>
#include <cmath>

namespace localserver {

namespace {

Data rowOf(Caller& caller, const std::string& soldier) {
    return caller.world.tables.row("soldier", soldier + "_1");
}

double sumOf(Caller& caller, const Data& soldiers, const char* field) {
    double sum = 0;
    for (const auto& [id, count] : soldiers.entries())
        sum += count.number() * rowOf(caller, id)[field].number();
    return sum;
}

Data heroOf(const Caller& caller, const std::string& id) {
    return caller.account->state["heroView"]["had"][id];
}

}  // namespace

double marchSeconds(Caller& caller, Place from, Place to, MarchKind kind, const Data& soldiers) {
    const Data rules = caller.world.tables.rows("brannock_rule");
    // In cells: a row counts half, so 3 across and 8 down are hypot(3, 4) = 5.
    const double distance = std::hypot(double(to.x - from.x), double(to.y - from.y) / 2);
    const auto seconds = [&](double each, const char* shortest) {
        // The shortest time is a floor under short ways, and the result is cut to whole seconds.
        return std::floor(std::max(distance * each, rules[shortest].number()));
    };
    switch (kind) {
        case MarchKind::Monster:
            return seconds(rules["spd_monster"].number(), "rtime4");
        case MarchKind::Transport:
            return seconds(
                rules["spd_transport"].number() * (1 + buffShare(caller, "10_spd_transport", caller.now)),
                "rtime3");
        case MarchKind::Scout:
            return seconds(rules["spd_reconnoitre"].number(), "rtime1");
        default:
            break;
    }
    // The largest time for a cell decides for the whole army. Kinds with a count of 0 don't hold
    // it up, and without soldiers this stays 0, which leaves the shortest time.
    double slowest = 0;  // `speed` is the time for a cell
    for (const auto& [id, count] : soldiers.entries())
        if (count.number() > 0) slowest = std::max(slowest, rowOf(caller, id)["speed"].number());
    // A share of 0.25 turns 50 seconds a cell into 40.
    return seconds(slowest / (1 + buffShare(caller, "10_spd_march", caller.now)), "mtime1");
}

double castleEffect(Caller& caller, const char* effect) {
    const City city(caller);
    return city.row("B1", city.levelOf("B1"))["effect"][effect].number();
}

double soldierLimit(Caller& caller, const std::vector<std::string>& heroes) {
    double limit = castleEffect(caller, "soldier_limit");
    // The boost raises only the castle's part, since heroes are added afterwards: 1000 with a
    // share of 0.1 and a hero's 200 make 1300.
    limit *= 1 + boostShare(caller, "march_size", caller.now);
    for (const std::string& id : heroes) {
        const auto rank = heroOf(caller, id)["military_lv"].whole(1);
        limit += caller.world.tables.row("hero_military", text::of(id, "_", rank))["army_limit"].number();
    }
    return limit;
}

double loadOf(Caller& caller, const Data& soldiers) { return sumOf(caller, soldiers, "weight"); }

double powerOf(Caller& caller, const Data& soldiers, const std::vector<std::string>& heroes) {
    // Ten soldiers of strength 2 make 50 * 20 = 1000; each hero's `sword` is added unscaled.
    double power = powerOfASoldier * sumOf(caller, soldiers, "strength");
    for (const std::string& id : heroes) power += heroOf(caller, id)["sword"].number();
    return power;
}

}  // namespace localserver
