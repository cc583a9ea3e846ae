// What the player sees of the map.

#include "localserver/world/Cells.h"
#include "localserver/world/Land.h"
#include "localserver/world/Marches.h"
#include "localserver/world/Wilds.h"

#include <algorithm>
#include <optional>

namespace localserver {

namespace {

/// Around the player's castle, the nearest first.
std::vector<Place> neighbourhood(const Caller& caller) {
    constexpr std::int64_t wide = 5, high = 8;  // about a screen
    const Place home = ownPlace(caller);
    const auto distance = [home](Place place) {  // squared; a row is half as high as a cell is wide
        const std::int64_t x = 2 * (place.x - home.x), y = place.y - home.y;
        return x * x + y * y;
    };
    std::vector<Place> places;
    for (std::int64_t y = home.y - high; y <= home.y + high; ++y)
        for (std::int64_t x = home.x - wide; x <= home.x + wide; ++x)
            if (isOnMap({x, y}) && distance({x, y}) > distance({home.x + 1, home.y + 1}))
                places.push_back({x, y});
    std::ranges::stable_sort(places, {}, distance);
    return places;
}

/// The nearest one of its kind is always free: where it is taken or missing, `makeAt` gives a new one that
/// stands nearer. Monsters stay for a season.
void provideNear(Caller& caller, bool (*isSuch)(const Data& cell), Data (*makeAt)(Place)) {
    std::optional<Place> room;
    for (const Place place : neighbourhood(caller)) {
        const Data cell = cellAt(caller, place);
        if (!cell && !room && landAt(caller, place) == LandKind::Plain) room = place;
        if (isSuch(cell) && !cell.has("uid")) return;
        if (isSuch(cell) && room) break;
    }
    if (!room) return;
    const Data made = makeAt(*room);
    setCell(caller, made, cellKindOf(made) == CellKind::Monster ? seasonEnd(caller.now, *room) : 0);
}

bool isFood(const Data& cell) {
    return cellKindOf(cell) == CellKind::Field && cell["info"]["id"].whole() == 1;
}
bool isWeakMonster(const Data& cell) {
    return cellKindOf(cell) == CellKind::Monster && cell["lv"].whole() == 1 &&
           cell["info"]["type"].whole() == 1;
}

const Command map("Req_Map_Data", [](Caller& caller, const Data& body) {
    provideNear(caller, isFood, [](Place place) { return makeField(place, 1, 1); });
    provideNear(caller, isWeakMonster, [](Place place) { return makeMonster(place, 1, 1); });
    showMap(caller, placeOf(body));
    tellMapMarches(caller);
});

void tellDetail(Caller& caller, const Data& body) {
    caller.push("Ack_Map_Mesh_Detailed_Data_Recv", detailOf(caller, placeOf(body)));
}
const Command detail("Req_Map_Mesh_Detailed_Data", tellDetail);
const Command otherDetail("Map_Mesh_Detailed_Data", tellDetail);

}  // namespace

}  // namespace localserver
