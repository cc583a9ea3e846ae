#include "localserver/world/Cells.h"

#include "localserver/Chores.h"
#include "localserver/guild/Guilds.h"
#include "localserver/lord/Lord.h"
#include "localserver/state/Records.h"
#include "localserver/state/StartData.h"
#include "localserver/world/Land.h"
#include "localserver/world/Titles.h"
#include "localserver/world/Wilds.h"
#include "localserver/world/Wonders.h"

#include <algorithm>
#include <cmath>

namespace localserver {

namespace {

/// The client asks anew when the middle of its screen enters another area.
constexpr std::int64_t areaSize = 20;

Data changes(Caller& caller) { return mapAt(shared(caller), "changes"); }

/// The change that stands at this place. One whose time is over is forgotten a day later: until then an army
/// may come that had set out against it.
Data changeAt(Caller& caller, const std::string& key) {
    constexpr double day = 86'400;
    const Data change = changes(caller)[key];
    const double until = change["until"].number();
    if (until == 0 || until > caller.now) return change;
    if (until + day < caller.now) changes(caller).set(key, {});
    return {};
}

/// That of the lord who is there, or the one that holds the wonder; nothing once it is dissolved.
Data guildAt(Caller& caller, const Data& cell) {
    const Guilds guilds(caller);
    const std::string uid = cell["uid"].text();
    return uid.empty() ? guilds.find(cell["gid"].text()) : guilds.of(uid);
}

/// What follows from the time and stands in no record. `until` is the end of a change.
Data upToDate(Caller& caller, Data cell, double until = 0) {
    const auto kind = cellKindOf(cell);
    if (cell.has("uid") || cell.has("gid")) {
        const Data guild = guildAt(caller, cell);
        cell.set("gid", guild["gid"]);
        cell.set("gN", guild["g_s_name"]);
        if (kind == CellKind::Wonder) cell["info"].set("gImg", guild["g_img"]);
    }
    if (kind == CellKind::Monster || kind == CellKind::Nest)
        cell["info"].set("eT", until > 0 ? until : seasonEnd(caller.now, placeOf(cell)));
    if (kind == CellKind::Wonder) setWonderTimes(caller, cell["info"]);
    if (kind == CellKind::Castle) {
        const std::string uid = cell["uid"].text();
        cell.set("lv", castleLevelOf(caller, uid));
        cell["info"].set("jail", lordRecordOf(caller, uid)["prison"].size());
        if (const std::int64_t title = kingdomTitleOf(caller, uid)) cell["info"].set("title", title);
    }
    return cell;
}

/// Notes when the clock alone will change this cell, if it ever does.
void awaitChange(Caller& caller, Data due, Place place, const Data& cell) {
    if (!due) return;  // he has seen no map yet
    const Data info = cell["info"];
    double end = changeAt(caller, place.key())["until"].number();
    if (cellKindOf(cell) == CellKind::Monster || cellKindOf(cell) == CellKind::Nest)
        end = info["eT"].number();
    if (cellKindOf(cell) == CellKind::Wonder)
        end = info[caller.now < info["nextOpenTime"].number() ? "nextOpenTime" : "pkEndTime"].number();
    due.set(place.key(), end > 0 ? Data::map({{"x", place.x}, {"y", place.y}, {"time", end}}) : Data());
}

/// A wonder's fight begins, a monster goes, a field has grown again.
const Chore keepShown([](Caller& caller) {
    for (const Data& cell : more(caller, "map")["due"].values())
        if (cell["time"].number() <= caller.now) tellCell(caller, placeOf(cell));
});

}  // namespace

Data cellAt(Caller& caller, Place place) {
    if (place == ownPlace(caller)) return ownCastle(caller);
    if (const Data change = changeAt(caller, place.key())) {
        const Data cell = change["cell"];
        return cell ? upToDate(caller, cell.clone(), change["until"].number()) : Data();
    }
    const Data fixed = shared(caller)["cells"][place.key()];
    const Data cell = fixed ? fixed.clone() : wildCell(caller, place);
    return cell ? upToDate(caller, cell) : Data();
}

void showMap(Caller& caller, Place place) {
    const auto firstOf = [](std::int64_t middle) { return (middle / areaSize - 1) * areaSize; };
    Data cells = Data::list(), due = Data::map();
    for (std::int64_t y = firstOf(place.y); y < firstOf(place.y) + 3 * areaSize; ++y)
        for (std::int64_t x = firstOf(place.x); x < firstOf(place.x) + 3 * areaSize; ++x) {
            if (!isOnMap({x, y})) continue;
            const Data cell = cellAt(caller, {x, y});
            if (cell) cells.append(cell);
            awaitChange(caller, due, {x, y}, cell);
        }
    more(caller, "map").set("due", due);
    caller.push("Ack_Map_Data_Recv", Data::map({{"mapCellData", cells}}));
}

void tellCell(Caller& caller, Place place) {
    Data cell = cellAt(caller, place);
    awaitChange(caller, more(caller, "map")["due"], place, cell);
    if (!cell)
        cell = Data::map({{"k", caller.account->state["k"]}, {"x", place.x}, {"y", place.y}, {"tp", 0}});
    caller.push("Ack_Synchronize_Map_Data_Recv", Data::map({{"mapCellData", cell}}));
}

void setCell(Caller& caller, const Data& cell, double until) {
    changes(caller).set(placeOf(cell).key(),
                        Data::map({{"cell", cell.clone()}, {"until", std::floor(until)}}));
}

void changeCell(Caller& caller, const Data& cell, double until) {
    setCell(caller, cell, until);
    tellCell(caller, placeOf(cell));
}

void clearCell(Caller& caller, Place place, double until) {
    changes(caller).set(place.key(), Data::map({{"until", until}}));
    tellCell(caller, place);
}

bool isFree(Caller& caller, Place place) {
    const LandKind land = landAt(caller, place);
    return land != LandKind::NoBuildings && land != LandKind::Wonder && !cellAt(caller, place);
}

}  // namespace localserver
