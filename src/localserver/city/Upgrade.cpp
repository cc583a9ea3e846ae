/*
 * Raises buildings and ends the work on them early, free of charge or for diamonds. nextLevel
 * finds the row to be paid, giveLevel writes the new level, and answerFor reports money, building,
 * power and end time. Since the level is written with the order, ending a work early means no more
 * than setting its queue's time to now. mainCityOf gathers the whole city for the client.
 */
#include "localserver/buffs/LastingBuffs.h"
#include "localserver/city/City.h"
#include "localserver/city/Production.h"
#include "localserver/lord/Prestige.h"
#include "localserver/state/Goods.h"
#include "localserver/task/DailyTasks.h"
#include "localserver/vip/Vip.h"

#include <cmath>

namespace localserver {

namespace {

/// The building has its new level as soon as it is ordered; its queue tells when it really comes.
Answer answerFor(City& city, const Data& slot) {
    return Data::map({{"money", city.money()},
                      {"building", city.buildingFor(slot)},
                      {"lord_sword", city.power()},
                      {"end_time", city.workOn(slot)["time"].number(city.now())}});
}

// The power has to be moved first, because the old level is read from the record that the next
// line overwrites.
void giveLevel(Caller& caller, Data building, const Data& row) {
    City(caller).movePower(building["build_id"].text(), building["build_lv"].whole(), row["lv"].whole());
    building.set("build_lv", row["lv"]);
    if (building["build_id"].text() == "B1") gainPrestige(caller, "B1_lv", row["lv"].whole());
}

/// The row of a building's next level, with the time that it takes this player.
Data nextLevel(Caller& caller, const Data& building) {
    const Data listed = City(caller).row(building["build_id"].text(), building["build_lv"].whole() + 1);
    if (!listed) return {};
    const double faster = lastingBuff(caller, "10_spd_build");
    // The row is cloned because setting the time would otherwise change the shared table for later
    // orders. With a need_time of 100 and a bonus of 0.25 the work takes floor(100 / 1.25) = 80
    // seconds. At the top level there is no next row and the result is empty.
    Data row = listed.clone();
    row.set("need_time", std::floor(row["need_time"].number() / (1 + faster)));
    return row;
}

const Action upgrade("BuildingAction.buildingUpgrade", [](Caller& caller, const Data& fields) -> Answer {
    City city(caller);
    const Data slot = fields["build_idu"];
    Data building = city.building(slot);
    const Data row = nextLevel(caller, building);
    if (city.workOn(slot) || !city.isFree(fields["queue"].text()) || !city.allows(row)) return notAllowed();
    // Payment comes after the other checks, so an order that is not allowed costs nothing, and
    // before giveLevel, so nothing is raised unpaid.
    if (!city.pay(row)) return Answer::refusal("castle_resLack");
    giveLevel(caller, building, row);
    city.begin(fields["queue"].text(), slot, row["need_time"].number());
    return answerFor(city, slot);
});

const Action finishForFree("BuildingAction.freeBuild", [](Caller& caller, const Data& fields) -> Answer {
    City city(caller);
    Data queue = city.record()["queue"][fields["queue"].text()];
    const double left = queue["time"].number() - city.now();
    const double freeTime = Vip(caller).privilege("free_time");
    // The work may have at most the free time left: with 300 seconds of it, 240 left is accepted
    // and 301 is refused. A queue that is over already passes too and keeps its earlier time.
    if (!city.building(queue["build_idu"]) || left > freeTime) return notAllowed();
    if (left > 0) queue.set("time", city.now());
    return answerFor(city, queue["build_idu"]);
});

/// Ends a work. Only an order of the type for that raises an idle building in no time, so a work that ends
/// while the request is under way costs nothing.
Answer finishAtOnce(Caller& caller, const Data& fields) {
    constexpr int raise = 3;
    City city(caller);
    const Data slot = fields["build_idu"];
    Data building = city.building(slot);
    if (!building) return notAllowed();
    if (Data queue = city.workOn(slot)) {
        // The price depends on the seconds still left, not on the whole work. The level was given
        // with the order, so it isn't raised again here.
        if (!city.payForTime(queue["time"].number() - city.now())) return tooFewDiamonds();
        queue.set("time", city.now());
    } else if (fields["type"].whole() == raise) {
        const Data row = nextLevel(caller, building);
        if (!city.allows(row)) return notAllowed();
        // The row holds the time already shortened by the player's bonus. No queue is begun, so
        // the answer's end_time falls back to now.
        if (!city.payAtOnce(row)) return tooFewDiamonds();
        giveLevel(caller, building, row);
    }
    return answerFor(city, slot);
}
const Action finishForDiamonds("BuildingAction.immediatelyBuildingUpgrade", finishAtOnce);

const Action mainCity("UserAction.combineMainCity",
                      [](Caller& caller, const Data&) -> Answer { return mainCityOf(caller); });

}  // namespace

Data mainCityOf(Caller& caller) {
    // This has to come before the state is read into the answer, so that city_info holds the
    // producers' present additions.
    noteProduction(caller);
    const Data& state = caller.account->state;
    return Data::map({{"city_info", state["maincity"]},
                      {"soldier_list", state["soldier_list"]},
                      {"daily_task", dailyTasksOf(caller)},
                      {"lord_sword", state["lord"]["sword"]}});
}

}  // namespace localserver
