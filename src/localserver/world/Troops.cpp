/*
 * Keeps count of which of a player's soldiers, heroes and lord are at home, on a march or wounded,
 * and pushes the changes to the client. The numbers live in the account's state, and a Data taken
 * from there is a handle, so setting a value on it changes the state itself. Soldiers are moved
 * through change(), one kind at a time, and the pushes go out through tell(), which adds the
 * lord's title.
 */
#include "localserver/world/Troops.h"

#include <algorithm>

namespace localserver {

namespace {

Data stockOf(const Caller& caller, const std::string& soldier) {
    return caller.account->state["soldier_list"][soldier];
}

Data forClient(const std::string& soldier, const Data& stock) {
    return Data::map(
        {{"id", soldier}, {"sum", stock["sum"]}, {"hurt", stock["hurt"]}, {"march", stock["march"]}});
}

/// Counts so many more as away, and so many of these as wounded.
Data change(const Caller& caller, const std::string& soldier, std::int64_t away, std::int64_t hurt) {
    Data stock = stockOf(caller, soldier);
    // A soldier the player has no stock of changes nothing and gives an empty value, which
    // moveTroops() keeps out of its push.
    if (!stock) return {};
    stock.set("march", std::max<std::int64_t>(0, stock["march"].whole() + away));
    stock.set("hurt", stock["hurt"].whole() + hurt);
    // Comes after the other two because atHome() reads them back from the state. With sum 100,
    // march 30 and hurt 0, wounding 10 of those away gives march 20, hurt 10 and still 70 at home.
    stock.set("curnum", atHome(caller, soldier));
    return forClient(soldier, stock);
}

/// The client takes an absent title for none.
void tell(const Caller& caller, Data troops) {
    troops.set("title", caller.account->state["lord"]["titleId"].whole());
    caller.push("Ack_Synchro_Self_Soldier_Num", troops);
}

}  // namespace

Data countsOf(const Data& list) {
    Data counts = Data::map();
    for (const Data& entry : list.values()) {
        const std::string id = entry["k"].text();
        // An id that is listed twice is added up: S1 with 5 and S1 with 3 become S1 with 8.
        counts.set(id, counts[id].whole() + entry["v"].whole());
    }
    return counts;
}

std::vector<std::string> idsOf(const Data& list) {
    std::vector<std::string> ids;
    for (const Data& entry : list.values()) ids.push_back(entry["k"].text());
    return ids;
}

std::int64_t sizeOf(const Data& counts) {
    std::int64_t size = 0;
    for (const Data& count : counts.values()) size += count.whole();
    return size;
}

double atHome(const Caller& caller, const std::string& soldier) {
    const Data stock = stockOf(caller, soldier);
    return stock["sum"].number() - stock["hurt"].number() - stock["march"].number();
}

void moveTroops(Caller& caller, const Data& formation, Way way, int lordAway) {
    Data state = caller.account->state, soldiers = Data::list();
    for (const auto& [id, count] : countsOf(formation["soldier"]).entries())
        if (const Data stock = change(caller, id, way == Way::Out ? count.whole() : -count.whole(), 0))
            soldiers.append(stock);
    for (const std::string& id : idsOf(formation["hero"]))
        if (Data hero = state["heroView"]["had"][id]) hero.set("march", way == Way::Out ? 1 : 0);

    // The heroes are cloned so that the push shares nothing with the march's own formation.
    Data troops = Data::map({{"to", int(way)}, {"soldier", soldiers}, {"hero", formation["hero"].clone()}});
    // Who has been caught on the way stays where he is.
    const int before = way == Way::Out ? lordState::normal : lordAway;
    // Coming home only frees a lord who is still in the state he left with, so `lordAway` must be
    // the same on both ways. One who was imprisoned meanwhile keeps that state, and the push then
    // says nothing of him.
    if (formation["lord"].whole() > 0 && state["lord"]["lordState"].whole() == before) {
        state["lord"].set("lordState", way == Way::Out ? lordAway : lordState::normal);
        troops.set("lord", state["lord"]["lordState"]);
    }
    tell(caller, troops);
}

void bringLordHome(Caller& caller) {
    Data lord = caller.account->state["lord"];
    lord.set("jail", {});
    lord.set("lordState", lordState::normal);
    tell(caller, Data::map({{"to", int(Way::Home)}, {"lord", lordState::normal}}));
}

void tellTroops(const Caller& caller) {
    const Data state = caller.account->state;
    Data soldiers = Data::list(), away = Data::list(), home = Data::list();
    for (const auto& [id, stock] : state["soldier_list"].entries()) soldiers.append(forClient(id, stock));
    for (const auto& [id, hero] : state["heroView"]["had"].entries())
        (hero["march"].whole() == 1 ? away : home).append(Data::map({{"k", id}}));
    // Heroes are split over two pushes by where they are. Soldiers go only into the second, since
    // each entry carries its own number of those away.
    tell(caller, Data::map({{"to", int(Way::Out)}, {"hero", away}}));
    tell(caller, Data::map({{"to", int(Way::Home)},
                            {"hero", home},
                            {"soldier", soldiers},
                            {"lord", state["lord"]["lordState"]}}));
}

// Takes counts by id, as countsOf() makes them, not a formation's list. The wounded leave the
// march and enter `hurt`, so the number at home stays the same.
void sendToHospital(Caller& caller, const Data& soldiers) {
    Data changed = Data::list();
    for (const auto& [id, count] : soldiers.entries())
        changed.append(change(caller, id, -count.whole(), count.whole()));
    if (changed.size()) tell(caller, Data::map({{"to", int(Way::Out)}, {"soldier", changed}}));
}

}  // namespace localserver
