/*
 * Hides the lord and soldiers for a chosen time and brings them home afterwards. The account's
 * shelter_data records who is hidden and until when, and while it is there no second group can
 * hide. Hiding writes the record and moves the troops out; comeBack clears it and moves the same
 * troops home, whether the client asks, a chore finds the time over or the login catches up.
 */
#include "base/Json.h"
#include "localserver/Chores.h"
#include "localserver/login/LoginPart.h"
#include "localserver/lord/Lord.h"
#include "localserver/state/Goods.h"
#include "localserver/world/Troops.h"

#include <algorithm>
#include <cmath>

namespace localserver {

namespace {

/// Lord and soldiers are out of the player's reach while they hide.
void move(Caller& caller, const Data& army, Way way) {
    // The army maps ids to counts, while moveTroops gets a list: 5 of the kind "a" become an entry
    // with k "a" and v 5.
    Data soldiers = Data::list();
    for (const auto& [id, count] : army["soldier"].entries())
        soldiers.append(Data::map({{"k", id}, {"v", count}}));
    moveTroops(caller, Data::map({{"lord", army["lord"]}, {"soldier", soldiers}}), way, lordState::hidden);
}

void comeBack(Caller& caller) {
    const Data hidden = caller.account->state["shelter_data"];
    if (!hidden.size()) return;
    // The record is cleared before the troops move, while "hidden" still holds them. A second call
    // then finds nothing and can't bring them home twice.
    caller.account->state.set("shelter_data", {});
    move(caller, hidden, Way::Home);
}

/// Brings home who hides, if the time is over.
void endHiding(Caller& caller) {
    // With nobody hidden the end reads as 0 and counts as over, and comeBack then returns without
    // doing anything.
    if (caller.account->state["shelter_data"]["end_time"].number() <= caller.now) comeBack(caller);
}

bool canHide(Caller& caller, const Data& army) {
    const bool takesLord = army["lord"].whole() != 0;
    if (takesLord && Lord(caller).record["lordState"].whole() != lordState::normal) return false;
    const auto soldiers = army["soldier"].entries();
    // An army without soldiers passes the check of the counts, so it needs the lord to be valid at
    // all. Each kind must have a positive count, no higher than what is at home.
    return (takesLord || !soldiers.empty()) && std::ranges::all_of(soldiers, [&](const auto& soldier) {
               const auto& [id, count] = soldier;
               return countOf(count) > 0 && count.number() <= atHome(caller, id);
           });
}

const Action shelter("Shelter_Soldiers", [](Caller& caller, const Data& fields) -> Answer {
    // A group whose time is over comes home first, so it neither blocks the new one nor is missing
    // from the soldiers at home.
    endHiding(caller);
    const Data army = readJson(fields["formation"].text()).data;
    const Data seconds = caller.world.tables.row("brannock_hide", fields["time_id"].text());
    if (!seconds || caller.account->state["shelter_data"].size() || !canHide(caller, army))
        return notAllowed();
    const double end = std::floor(caller.now) + seconds.number();
    caller.account->state.set("shelter_data", Data::map({{"end_time", end},
                                                         {"time_id", fields["time_id"].whole()},
                                                         {"lord", army["lord"].whole()},
                                                         {"soldier", army["soldier"]}}));
    move(caller, army, Way::Out);
    return Data::map({{"end_time", end}});
});

/// Also when they are home already: the client calls them when their time is over.
const Action goBack("Shelter_Soldiers_GoBack", [](Caller& caller, const Data&) -> Answer {
    comeBack(caller);
    return Data::map();
});

const Chore watchTime(endHiding);
const CatchUp beforeLogin{CatchUpOrder::Hiding, endHiding};

}  // namespace

}  // namespace localserver
