/*
 * Carries out what a player does with the places of his city: building, moving and tearing down,
 * and renting the second queue. Each action first checks the rules of City, then takes any
 * payment, and only then changes something, so a refusal leaves the city as it was. The answers
 * carry the money that is left. Works refer to their building by its slot, so whoever changes a
 * slot has to look after the queues too. At login, a separate step clears buildings without a
 * table row.
 */
#include "localserver/city/City.h"
#include "localserver/login/LoginPart.h"
#include "localserver/state/Goods.h"

#include <algorithm>

namespace localserver {

namespace {

/// A building that the tables no longer have could be neither raised nor torn down.
void clearUnknown(Caller& caller) {
    City city(caller);
    for (const auto& [slot, building] : city.buildings().entries()) {
        if (city.row(building["build_id"].text(), 1)) continue;
        // Ends the work by moving its end back to its start, which frees the queue for something
        // else.
        if (Data work = city.workOn(slot)) work.set("time", work["start_time"]);
        city.buildings().set(slot, {});
    }
}
const CatchUp beforeLogin{CatchUpOrder::KeptGame, clearUnknown};

const Action build("BuildingAction.add", [](Caller& caller, const Data& fields) -> Answer {
    City city(caller);
    const Data slot = fields["index"];
    const std::string id = fields["build_id"].text(), queue = fields["queue"].text();
    const Data row = city.row(id, 1);
    // What needs no time needs no queue either, so the queue of the request is checked only for a
    // work that takes time.
    const bool atOnce = fields["quick"].truth() || row["need_time"].number() == 0;
    if (city.building(slot) || !city.isPlaceFor(id, slot) || !city.hasRoomFor(id) || !city.allows(row) ||
        !(atOnce || city.isFree(queue)))
        return notAllowed();
    // Only `quick` pays with diamonds. A building that takes no time costs its usual resources and
    // items.
    if (fields["quick"].truth() ? !city.payAtOnce(row) : !city.pay(row))
        return Answer::refusal("castle_resLack");

    // Stored with level 1 at once, and its power counts from now on, though level gives 0 for it
    // until the work begun below has ended.
    city.buildings().set(slot.text(),
                         Data::map({{"build_id", id}, {"build_lv", 1}, {"start_time", city.now()}}));
    city.movePower(id, 0, 1);
    Data answer = city.buildingFor(slot);
    if (!atOnce) {
        city.begin(queue, slot, row["need_time"].number());
        // Goes into the copy for the answer; the stored end stays in the queue alone.
        answer.set("time", city.workOn(slot)["time"]);
    }
    return Data::map({{"money", city.money()}, {"building", answer}, {"lord_sword", city.power()}});
});

/// Two buildings change places when there is one already.
const Action move("BuildingAction.move", [](Caller& caller, const Data& fields) -> Answer {
    City city(caller);
    const Data from = fields["build_idu"], to = fields["index"];
    const Data building = city.building(from), other = city.building(to);
    if (!building || from.text() == to.text() || !city.isPlaceFor(building["build_id"].text(), to))
        return notAllowed();
    if (!city.payDiamonds(city.record()["move_need"].number())) return tooFewDiamonds();

    // Both buildings were read above, so neither is lost here. If the target was free, the old
    // slot becomes empty.
    city.buildings().set(to.text(), building);
    city.buildings().set(from.text(), other);
    // The works move along with their buildings: from slot 5 to 8, a work on 5 gets 8 and one on 8
    // gets 5. Finished works are changed too, because restProducers, called by buildingFor below,
    // may still have to count them for the right building.
    for (Data& queue : city.record()["queue"].values()) {
        const std::string at = queue["build_idu"].text();
        if (at == from.text() || at == to.text())
            queue.set("build_idu", (at == from.text() ? to : from).whole());
    }
    return Data::map({{"money", city.money()}, {"building", city.buildingFor(to)}});
});

bool hasWounded(const Caller& caller) {
    return std::ranges::any_of(caller.account->state["soldier_list"].values(),
                               [](const Data& soldier) { return soldier["hurt"].number() > 0; });
}

/// Only what stands on the fields can be torn down, and no hospital that is needed.
const Action remove("BuildingAction.agreeDelet", [](Caller& caller, const Data& fields) -> Answer {
    City city(caller);
    const Data slot = fields["build_idu"];
    const std::string id = city.building(slot)["build_id"].text();
    // An empty slot has no id and so no row, which fails the test of the type as well.
    if (city.row(id, 1)["type"].text() != "resources" || city.workOn(slot)) return notAllowed();
    if (id == "B17" && hasWounded(caller)) return Answer::refusal("hospital_hasWounded");
    // Needs the building's level, so it comes before the slot is emptied. No work is running at
    // this point, so `build_lv` is the finished level.
    city.movePower(id, city.building(slot)["build_lv"].whole(), 0);
    city.buildings().set(slot.text(), {});
    return Data::map({{"money", city.money()}, {"lord_sword", city.power()}});
});

const Action rentQueue("BuildingAction.buySecondQueue", [](Caller& caller, const Data& fields) -> Answer {
    City city(caller);
    // The request only names the offer; price and duration come from the table.
    const Data offer = caller.world.tables.row("building_second_queue", fields["id"].text());
    if (!offer) return notAllowed();
    if (!city.payDiamonds(offer["price"].number())) return tooFewDiamonds();
    return Data::map(
        {{"money", city.money()}, {"end_time", city.rentQueue(offer["duration_time"].number())}});
});

}  // namespace

}  // namespace localserver
