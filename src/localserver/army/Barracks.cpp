/*
 * Trains, cures and dismisses a player's soldiers, counted by kind in his state. Training and
 * curing share one course: the request is checked, the price is taken, and then the work is either
 * finished at once or stored with its end time in the building. Nothing here completes a stored
 * job by itself; a second request does, and pays for time that is still left. Changes of a kind's
 * total go through `addSoldiers`, which also keeps the lord's power and the number of those ready
 * in step.
 */
#include "localserver/army/Barracks.h"

#include "base/Json.h"
#include "localserver/buffs/Boosts.h"
#include "localserver/city/City.h"
#include "localserver/state/Goods.h"
#include "localserver/task/Deeds.h"

#include <algorithm>
#include <cmath>
#include <optional>

namespace localserver {

namespace {

// Only the rows with the suffix "_1" are read here, whatever "lv" a soldier's entry holds.
Data rowOf(Caller& caller, const std::string& id) { return caller.world.tables.row("soldier", id + "_1"); }

Data soldierOf(Caller& caller, const std::string& id) {
    Data list = caller.account->state["soldier_list"];
    // A kind enters the list with its first soldiers. "cnum" is absent until a cure sets it, and
    // then reads as 0.
    if (!list.has(id))
        list.set(id, Data::map({{"soldier_id", id}, {"lv", 1}, {"sum", 0}, {"hurt", 0}, {"march", 0}}));
    return list[id];
}

double standingBy(const Data& soldier) {
    // The sum includes the wounded and those on the march: 100 with 10 hurt and 30 marching leaves
    // 60. Those being cured need no term of their own, since they are still among the hurt.
    return soldier["sum"].number() - soldier["hurt"].number() - soldier["march"].number();
}

/// They count for the lord's power.
Data lordSword(const Caller& caller) { return caller.account->state["lord"]["sword"]; }

// "curnum" is derived and stored, so it must be set anew after each change of the sum, the hurt or
// the marching.
void countReady(Data& soldier) { soldier.set("curnum", standingBy(soldier)); }

// Only new soldiers pass through here. Dismissals call `addSoldiers` directly, so that they do not
// count as a deed.
void enlist(Caller& caller, const std::string& id, double count) {
    addSoldiers(caller, id, count);
    countDeed(caller, deed::soldiers, static_cast<std::int64_t>(count), id);
}

/// Those who are being cured, the "cnum" of each kind, are well again.
void releaseCured(Caller& caller) {
    for (Data& soldier : caller.account->state["soldier_list"].values()) {
        // With 30 hurt and 20 in the cure, 10 stay wounded and 20 more are ready. Kinds without a
        // cure keep their numbers.
        soldier.set("hurt", std::max(0.0, soldier["hurt"].number() - soldier["cnum"].number()));
        soldier.set("cnum", 0);
        countReady(soldier);
    }
}

/// A job ends before its time only for diamonds, which a `type` of 1 offers. They are taken here.
std::optional<Answer> refuseEarlyEnd(City& city, double end, const Data& fields) {
    const double left = std::floor(end) - city.now();
    // An empty result means that the job may end. Diamonds are taken in the last check, so callers
    // must have made all their own checks before and must finish the job right after.
    if (left <= 0) return {};
    if (fields["type"].whole() != 1) return notAllowed();
    if (!city.payForTime(left)) return tooFewDiamonds();
    return {};
}

/// Adds the resources of so many soldiers to a cost that `City` takes.
void addResources(Data& cost, const Data& row, double times) {
    if (!cost.has("need_res")) cost.set("need_res", Data::map());
    // Amounts are added to what the cost already holds, so that a cure of several kinds becomes
    // one price.
    Data resources = cost["need_res"];
    for (const auto& [code, amount] : row["need_res"].entries())
        resources.set(code, resources[code].number() + amount.number() * times);
}

std::optional<Answer> refusePayment(City& city, const Data& cost, bool atOnce) {
    // An empty result means that the price has been paid. A check placed after this call would
    // refuse a player who has already paid.
    if (atOnce ? city.payAtOnce(cost) : city.pay(cost)) return {};
    return atOnce ? tooFewDiamonds() : tooPoor();
}

const Action train("TRAIN_SOLDIER", [](Caller& caller, const Data& fields) -> Answer {
    City city(caller);
    Data building = city.building(fields["build_idu"]);
    const Data effect = city.row(building["build_id"].text(), city.level(fields["build_idu"]))["effect"];
    const std::string id = fields["soldier_id"].text();
    const double num = double(countOf(fields["num_soldier"]));
    // The building's level decides which kinds it trains and how many at a time. A batch that is
    // finished but not yet collected still occupies it.
    const bool isListed = std::ranges::any_of(effect["soldier_id"].values(),
                                              [&](const Data& listed) { return listed.text() == id; });
    if (!isListed || num == 0 || num > effect["every_soldier_limit"].number() || building["train"].size())
        return notAllowed();

    const Data row = rowOf(caller, id);
    // The buff divides the time: 50 soldiers of 10 seconds each with a share of 0.25 take 500 /
    // 1.25 = 400 seconds.
    const double seconds =
        row["train_time"].number() * num / (1 + buffShare(caller, "10_spd_train", caller.now));
    Data cost = Data::map({{"need_time", seconds}});
    addResources(cost, row, num);
    const bool isQuick = fields["quick"].whole() == 1;
    if (const auto refusal = refusePayment(city, cost, isQuick)) return *refusal;
    if (isQuick) {
        enlist(caller, id, num);
        return Data::map({{"money", city.money()}, {"lord_sword", lordSword(caller)}});
    }
    // The end is stored as a point in time, which `refuseEarlyEnd` later compares with the present
    // one.
    const double total = std::floor(seconds), end = city.now() + total;
    building.set("train",
                 Data::map({{"soldier_id", id}, {"time", end}, {"total_time", total}, {"num", num}}));
    return Data::map({{"money", city.money()}, {"end_time", end}});
});

const Action finish("TRAIN_SOLDIER_FINSH", [](Caller& caller, const Data& fields) -> Answer {
    City city(caller);
    Data building = city.building(fields["build_idu"]);
    const Data training = building["train"];
    if (!training.size()) return notAllowed();
    if (const auto refusal = refuseEarlyEnd(city, training["time"].number(), fields)) return *refusal;
    enlist(caller, training["soldier_id"].text(), training["num"].number());
    // Clearing the job keeps it from being collected twice, and frees the building for the next
    // batch.
    building.set("train", {});
    return Data::map({{"money", city.money()},
                      {"soldier_id", training["soldier_id"]},
                      {"num", training["num"]},
                      {"lord_sword", lordSword(caller)}});
});

/// One cure at a time. Those who are in it stay among the wounded, and are counted as "cnum" too.
const Action cure("BuildingAction.cureSoldier", [](Caller& caller, const Data& fields) -> Answer {
    City city(caller);
    Data hospital = city.building(fields["build_idu"]);
    const Data chosen = readJson(fields["cure_json"].text()).data;
    if (hospital["build_id"].text() != "B17" || chosen.entries().empty()) return notAllowed();
    // This looks at the whole city, so a cure in one hospital blocks the others, even if its time
    // is up but nobody has ended it.
    if (city.cure()) return Answer::refusal("hospital_isBusy");

    const Data owned = caller.account->state["soldier_list"];
    Data cost = Data::map();
    double seconds = 0;
    // All kinds are checked and summed up before anything is paid or marked, so one bad count
    // refuses the whole cure. A kind that the player lacks has no wounded and fails here too.
    for (const auto& [id, count] : chosen.entries()) {
        const double num = double(countOf(count));
        if (num == 0 || num > owned[id]["hurt"].number()) return notAllowed();
        const Data row = rowOf(caller, id);
        // The cost is a share of the training price: 40 soldiers at a rate of 0.5 cost as much as
        // training 20. The time has its own rate, so 10 seconds at 0.2 for 40 soldiers make 80
        // seconds.
        addResources(cost, row, row["heal_cost_rate"].number() * num);
        seconds += row["train_time"].number() * row["time_cost_rate"].number() * num;
    }
    cost.set("need_time", seconds);
    const bool atOnce = fields["type"].whole() == 1;
    if (const auto refusal = refusePayment(city, cost, atOnce)) return *refusal;

    // Marked before the branch, because `releaseCured` heals exactly those counted in "cnum".
    for (const auto& [id, count] : chosen.entries()) owned[id].set("cnum", countOf(count));
    if (atOnce)
        releaseCured(caller);
    else
        hospital.set("curetime", city.now() + std::ceil(seconds));
    return Data::map({{"money", city.money()}});
});

/// Any hospital ends the cure of all.
const Action finishCure("BuildingAction.finishCure", [](Caller& caller, const Data& fields) -> Answer {
    City city(caller);
    Data hospital = city.cure();
    // The building in the request must be a hospital, but the time is read from and cleared on the
    // one where the cure runs.
    if (!hospital || city.building(fields["build_idu"])["build_id"].text() != "B17") return notAllowed();
    if (const auto refusal = refuseEarlyEnd(city, hospital["curetime"].number(), fields)) return *refusal;
    releaseCured(caller);
    hospital.set("curetime", {});
    return Data::map({{"money", city.money()}});
});

const Action list("GET_USER_SOLDIER", [](Caller& caller, const Data&) -> Answer {
    return Data::map({{"soldier_list", caller.account->state["soldier_list"].clone()}});
});

/// Tells in any case how long the hospital still heals.
Answer withCure(Caller& caller, Answer answer) {
    // Without a cure the difference is negative, and the maximum turns it into 0. Refusals carry
    // the field as well.
    answer.info.set("curetime_cd", std::max(0.0, City(caller).cure()["curetime"].number() - caller.now));
    return answer;
}

/// Takes from those standing by, or with a `type` of 1 from the wounded.
const Action fire("FIRE_SOLDIER", [](Caller& caller, const Data& fields) -> Answer {
    const std::string id = fields["soldier_id"].text();
    Data soldier = caller.account->state["soldier_list"][id];
    const double num = double(countOf(fields["num_soldier"])), hurt = soldier["hurt"].number();
    const bool areWounded = fields["type"].whole() == 1;
    // Of 100 soldiers with 60 at home, dismissing 120 is not allowed, while 80 gets the more exact
    // refusal below. A kind that the player lacks ends here, so no entry is made for it.
    if (num == 0 || num > (areWounded ? hurt : soldier["sum"].number()))
        return withCure(caller, notAllowed());
    if (!areWounded && num > standingBy(soldier))
        return withCure(caller, Answer::refusal("barracks_tooFewAtHome"));
    if (areWounded) {
        // This must precede `addSoldiers`, which works out those ready from the sum and the hurt.
        // With 100 soldiers and 10 hurt, dismissing 4 wounded leaves 96 and 6, and still 90 ready.
        soldier.set("hurt", hurt - num);
        // Dismissed wounded may have been in the cure; the limit keeps it from releasing more than
        // are left.
        soldier.set("cnum", std::min(soldier["cnum"].number(), hurt - num));
    }
    addSoldiers(caller, id, -num);
    return withCure(caller, Data::map({{"lord_sword", lordSword(caller)}}));
});

/// What all buffs add to each kind that the player has.
const Action addition("UserAction.getSoldierAddition", [](Caller& caller, const Data&) -> Answer {
    Data additions = Data::map();
    for (const auto& [id, soldier] : caller.account->state["soldier_list"].entries()) {
        const Data row = rowOf(caller, id), base = row["property"];
        Data added = Data::map();
        for (const std::string value : {"atk", "def", "hp"}) {
            // The shares are added together, not multiplied, and the answer holds only the gain. A
            // base of 50 with 0.1, 0.05 and 0.02 gives 8.5, shown as 8.
            const double share = armyShare(caller, value, caller.now) +
                                 soldierShare(caller, value, caller.now) +
                                 typeShare(caller, value, caller.now, row["type"].text());
            // Each value may come in up to three fields, plain or with a suffix; those missing
            // from the table row are left out.
            for (const std::string kind : {"", "_p", "_m"})
                if (const Data own = base[value + kind])
                    added.set(value + kind, std::floor(own.number() * share));
        }
        additions.set(id, Data::map({{"property", added}}));
    }
    return additions;
});

const Action view("TRAIN_SOLDIERVIEW", [](Caller& caller, const Data& fields) -> Answer {
    return Data::map({{"train", City(caller).building(fields["build_idu"])["train"]}});
});

}  // namespace

void addSoldiers(Caller& caller, const std::string& id, double count) {
    Data soldier = soldierOf(caller, id);
    soldier.set("sum", soldier["sum"].number() + count);
    countReady(soldier);
    // A negative count lowers the power by the same rule. The product is cut towards zero once for
    // the whole batch: 3 soldiers of strength 2.5 change it by 7, in either direction.
    const double power = rowOf(caller, id)["strength"].number() * count;
    caller.account->state["lord"].set("sword", lordSword(caller).whole() + std::int64_t(power));
}

}  // namespace localserver
