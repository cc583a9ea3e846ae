/*
 * Keeps a player's wall up to date: its durability, a fire on it, and the traps that are trained,
 * repaired, destroyed or cancelled. No timer runs here; wallOf() brings the record up to the
 * caller's time, first the durability, then the works whose end has passed, and the actions call
 * it before they read the record. Training and repair share order(), which prices the work, takes
 * the payment and either finishes it at once or stores it for wallOf() to complete. Trap counts
 * change through addTraps(), which also keeps the lord's power in step.
 */
#include "localserver/wall/Wall.h"

#include "base/Json.h"
#include "localserver/buffs/Boosts.h"
#include "localserver/city/City.h"
#include "localserver/items/Prices.h"
#include "localserver/login/LoginPart.h"
#include "localserver/state/Goods.h"
#include "localserver/task/Deeds.h"

#include <algorithm>
#include <cmath>

namespace localserver {

namespace {

constexpr int burns = 2;  ///< a `fire_type`
constexpr double refundShare = 0.5;

Data record(const Caller& caller) { return caller.account->state["wall_data"]; }

Data effectOf(Caller& caller) {
    const City city(caller);
    return city.row("B2", city.levelOf("B2"))["effect"];
}

/// Traps count for the lord's power, the damaged ones too. What he has of them is noted; a game from a time
/// when they didn't count has no note.
void countPower(Caller& caller) {
    std::int64_t power = 0;
    for (const auto& [id, traps] : record(caller)["traps_list"].entries())
        power += caller.world.tables.row("soldier", id + "_1")["strength"].whole() *
                 (traps["sum"].whole() + traps["hurt"].whole());
    Data lord = caller.account->state["lord"], more = caller.account->state["more"];
    // Only the difference from the noted power is added, so a second call changes nothing: with
    // 500 noted and 620 counted now, "sword" rises by 120.
    lord.set("sword", lord["sword"].whole() + power - more["trap_power"].whole());
    more.set("trap_power", power);
}

/// "sum" counts the ready ones.
void addTraps(Caller& caller, const std::string& id, double sum, double hurt) {
    // Either amount may be negative: a finished repair moves traps from "hurt" to "sum", and
    // destroying takes from "sum". Nothing is clamped here, so callers compare with the stock
    // first.
    Data traps = record(caller)["traps_list"];
    if (!traps.has(id)) traps.set(id, Data::map({{"sum", 0}, {"hurt", 0}}));
    traps[id].set("sum", traps[id]["sum"].number() + sum);
    traps[id].set("hurt", traps[id]["hurt"].number() + hurt);
    countPower(caller);
}

// --- The durability

void recoverFrom(Caller& caller, double moment) {
    // Sets the time at which the wall will be whole again, from which recover() derives the
    // durability. With 1000 at most, 400 left and 5 a second, it lies 120 seconds after the given
    // moment.
    Data info = record(caller)["wall_info"];
    const double missing = info["max_hp"].number() - info["hp"].number();
    // At least one point a second, or a recovery of 0 would divide by zero below.
    const double perSecond = std::max(1.0, effectOf(caller)["auto_recovery"].number());
    info.set("end_time", std::ceil(moment + missing / perSecond));
}

// The moment may lie in the past: a fire that ended while nobody looked lets the recovery count
// from its end, not from now.
void endFire(Caller& caller, double moment) {
    for (const char* field : {"fire_type", "fire_time"}) record(caller)["wall_info"].set(field, 0);
    recoverFrom(caller, moment);
}

/// A burning wall keeps the durability that it has until the fire ends.
void recover(Caller& caller) {
    // The durability is counted backwards from "end_time": with 1000 at most, 5 a second and 120
    // seconds left it is 400, and once the time is over it is the maximum.
    Data info = record(caller)["wall_info"], more = caller.account->state["more"];
    const double perSecond = effectOf(caller)["auto_recovery"].number();
    // "end_time" was worked out with the rate noted back then, so the durability up to now has to
    // be read with that rate and not with today's.
    double untilNow = more["wall_recovery"].number(perSecond);  // slower, when the wall has been raised since
    more.set("wall_recovery", perSecond);
    // The end is set as if recovery began when the fire stops; "hp" isn't touched, so repeated
    // calls give the same end.
    if (isWallBurning(caller)) return recoverFrom(caller, info["fire_time"].number());
    if (info["fire_type"].whole() == burns) {
        endFire(caller, info["fire_time"].number());
        // endFire() has just worked out the end with today's rate, so the old one no longer fits
        // it.
        untilNow = perSecond;
    }
    const double secondsLeft = std::max(0.0, info["end_time"].number() - caller.now);
    info.set("hp", std::max(0.0, std::floor(info["max_hp"].number() - untilNow * secondsLeft)));
    // The rate has changed on the way, so the rest gets a new end. With 1000 at most, 100 seconds
    // left at 5 a second give 500; at 10 a second the wall is whole in 50.
    if (secondsLeft > 0 && untilNow != perSecond) recoverFrom(caller, caller.now);
}

// --- Works on the traps

/// A training or a repair.
struct Work {
    const char* field;  ///< of the wall's record
    // A repair scales the costs by the row's rates and turns damaged traps into ready ones; a
    // training adds new ones at the full price.
    bool repairs;
};
constexpr Work training{"train_data", false}, repair{"repair_data", true};

struct Cost {
    Data resources = Data::map();
    double seconds = 0;
};

Cost costOf(Caller& caller, const Work& work, const Data& traps) {
    Cost cost;
    for (const auto& [id, count] : traps.entries()) {
        const Data row = caller.world.tables.row("soldier", id + "_1");
        // The factor for a price: the count alone for a training, the count times the rate for a
        // repair. Ten traps at 50 each cost 500 to train, and 250 to repair at a rate of 0.5.
        const auto times = [&, n = count.number()](const char* rate) {
            return work.repairs ? row[rate].number() * n : n;
        };
        for (const auto& [code, amount] : row["need_res"].entries())
            cost.resources.set(code,
                               cost.resources[code].number() + amount.number() * times("heal_cost_rate"));
        cost.seconds += row["train_time"].number() * times("time_cost_rate");
    }
    // The buff shortens trainings only. A share of 0.2 makes 480 seconds of 600, and one above 1
    // gives 0 instead of a negative time.
    if (!work.repairs) {
        const double saved = buffShare(caller, "10_spd_trap", caller.now);
        cost.seconds = std::max(0.0, std::ceil((1 - saved) * cost.seconds));
    }
    return cost;
}

/// The cost with diamonds in the place of the time and of the resources that are short.
Data atOnce(Caller& caller, const Work& work, const Cost& cost) {
    const double forTime = cost.seconds / diamondRate(caller, "T", cost.seconds);
    // The time is rounded down for a training, so a short one may add no diamonds, and up for a
    // repair.
    double diamonds = work.repairs ? std::ceil(forTime) : std::floor(forTime);
    Data due = Data::map();
    for (const auto& [code, amount] : cost.resources.entries()) {
        // What the lord holds is taken first, and the rest is rounded up for each resource by
        // itself: 1000 due, 700 held and a rate of 200 make 2 diamonds.
        const double held = std::min(amount.number(), Goods(caller).count(code));
        due.set(code, held);
        diamonds += std::ceil((amount.number() - held) / diamondRate(caller, code, 0));
    }
    due.set("D", diamonds);
    return due;
}

void complete(Caller& caller, const Work& work, const Data& traps) {
    for (const auto& [id, count] : traps.entries()) {
        addTraps(caller, id, count.number(), work.repairs ? -count.number() : 0);
        // Repaired traps were counted when they were built.
        if (!work.repairs) countDeed(caller, deed::trapBuilt, count.whole(), id);
    }
}

Answer order(Caller& caller, const Work& work, const Data& traps, const Data& fields) {
    double num = 0;
    for (const Data& count : traps.values()) num += count.number();
    // An empty order is refused, and so is a second one of the same kind, even a quick one.
    // Training and repair have a field each and can run side by side.
    if (num <= 0 || record(caller)[work.field]) return notAllowed();
    const Cost cost = costOf(caller, work, traps);
    const bool isQuick = fields["quick"].whole() == 1;
    Goods goods(caller);
    // Payment comes before any change to the wall, so an order that can't be paid leaves the wall
    // as it was.
    if (!goods.pay(isQuick ? atOnce(caller, work, cost) : cost.resources))
        return isQuick ? tooFewDiamonds() : tooPoor();
    if (isQuick) {
        complete(caller, work, traps);
        return goods.answer(Data::map({{"traps_list", record(caller)["traps_list"].clone()},
                                       {"lord_sword", caller.account->state["lord"]["sword"]}}));
    }
    const double now = std::floor(caller.now), seconds = std::ceil(cost.seconds);
    const Data begun = Data::map({{"start_time", now},
                                  {"end_time", now + seconds},
                                  {"total_time", seconds},
                                  {"num", num},
                                  {"traps_list", traps}});
    record(caller).set(work.field, begun);
    return goods.answer(Data::map({{work.field, begun.clone()}}));
}

Answer cancel(Caller& caller, const Work& work) {
    // wallOf() completes a work whose time is over, so only one that still runs can be cancelled.
    const Data running = wallOf(caller)[work.field];
    if (!running) return notAllowed();
    Goods goods(caller);
    // The price isn't stored with the work but worked out again from its traps. Half of each
    // resource comes back, rounded down: 37 of 75.
    const Cost paid = costOf(caller, work, running["traps_list"]);
    for (const auto& [code, amount] : paid.resources.entries())
        goods.add(code, std::floor(amount.number() * refundShare));
    record(caller).set(work.field, {});
    return goods.answer();
}

// --- The actions

const Action view("City_Wall_View_Data", [](Caller& caller, const Data&) -> Answer {
    const Data wall = wallOf(caller).clone();
    return Data::map({{"wall_data", wall}, {"lord_sword", caller.account->state["lord"]["sword"]}});
});
// Ended works are completed first, so their traps are in the count; the count itself is also
// needed when none has ended.
const CatchUp beforeLogin{CatchUpOrder::Wall, [](Caller& caller) {
                              wallOf(caller);
                              countPower(caller);
                          }};

const Action train("Train_Traps", [](Caller& caller, const Data& fields) -> Answer {
    const std::string id = fields["id"].text();
    const double num = double(countOf(fields["num"]));
    const Data effect = effectOf(caller);
    // Damaged traps take up room too: of 500 places, 300 ready and 50 damaged ones leave 150.
    // Those in training aren't in the list, but order() refuses a second training anyway.
    double room = effect["trap_num"].number();
    for (const Data& traps : wallOf(caller)["traps_list"].values())
        room -= traps["sum"].number() + traps["hurt"].number();
    const auto isAsked = [&](const Data& kind) { return kind.text() == id; };
    if (num > room || std::ranges::none_of(effect["trap_id"].values(), isAsked)) return notAllowed();
    return order(caller, training, Data::map({{id, num}}), fields);
});

const Action recoverTraps("Recovery_Traps", [](Caller& caller, const Data& fields) -> Answer {
    const Data stock = wallOf(caller)["traps_list"], asked = readJson(fields["traps_list"].text()).data;
    Data traps = Data::map();
    for (const auto& [id, count] : asked.entries()) {
        if (count.number() > stock[id]["hurt"].number()) return notAllowed();
        // Zero counts are dropped; if nothing remains, order() refuses the empty map.
        if (countOf(count) > 0) traps.set(id, countOf(count));
    }
    return order(caller, repair, traps, fields);
});

const Action destroy("Destroy_Traps", [](Caller& caller, const Data& fields) -> Answer {
    const std::string id = fields["id"].text();
    const double ready = wallOf(caller)["traps_list"][id]["sum"].number(),
                 num = double(countOf(fields["num"]));
    // Only ready traps can be destroyed, and nothing is paid back for them.
    if (num <= 0 || num > ready) return notAllowed();
    addTraps(caller, id, -num, 0);
    return Data::map();
});

const Action cancelTraining("Cancle_Train_Traps",
                            [](Caller& caller, const Data&) { return cancel(caller, training); });
const Action cancelRepair("Cancle_Recovery_Traps",
                          [](Caller& caller, const Data&) { return cancel(caller, repair); });

}  // namespace

Data wallOf(Caller& caller) {
    Data wall = record(caller);
    if (!wall) return wall;
    recover(caller);
    for (const Work& work : {training, repair}) {
        const Data running = wall[work.field];
        if (!running || running["end_time"].number() > caller.now) continue;
        complete(caller, work, running["traps_list"]);
        // Cleared after completing, or the next call would add the same traps again.
        wall.set(work.field, {});
    }
    return wall;
}

bool isWallBurning(Caller& caller) {
    // Reads the bare record: wallOf() calls recover(), which calls this, so using wallOf() here
    // would never end.
    const Data info = record(caller)["wall_info"];
    return info["fire_type"].whole() == burns && info["fire_time"].number() > caller.now;
}

// Starts from the stored durability, which recover() leaves alone while the fire burns.
void putOutFire(Caller& caller) { endFire(caller, caller.now); }

}  // namespace localserver
