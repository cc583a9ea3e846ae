/*
 * Works out what grows or lives on a cell from its coordinates and the time alone, so untouched
 * cells need no storage. A first random number, seeded by the place, settles for good whether
 * there is a field, a monster, a nest or nothing. For monsters and nests a second one, seeded by
 * place and season, picks which one it is.
 */
#include "localserver/world/Wilds.h"

#include "base/Random.h"
#include "localserver/world/Land.h"
#include "localserver/world/MarchKind.h"

#include <algorithm>
#include <cmath>

namespace localserver {

namespace {

constexpr double season = 86'400;

// Differs for each place as long as x stays below 1024: x 5, y 2 gives 2053.
std::uint64_t seedOf(Place place) { return static_cast<std::uint64_t>(place.y * 1024 + place.x); }

/// Seasons don't change everywhere at once.
double shiftOf(Place place) { return Random(seedOf(place) + 1).share() * season; }
double seasonAt(double now, Place place) { return std::floor((now + shiftOf(place)) / season); }

Data cellOf(Place place, CellKind kind, std::int64_t level, const Data& info) {
    return Data::map(
        {{"k", 1}, {"x", place.x}, {"y", place.y}, {"lv", level}, {"tp", int(kind)}, {"info", info}});
}

Data makeNest(Place place, std::int64_t lair) {
    return cellOf(place, CellKind::Nest, lair,
                  Data::map({{"id", lair}, {"type", lair}, {"power", 8'000 + 6'000 * lair}}));
}

}  // namespace

Data makeField(Place place, std::int64_t resource, std::int64_t level) {
    // Gold and iron lie in smaller fields.
    return cellOf(place, CellKind::Field, level,
                  Data::map({{"id", resource}, {"num", 2'400 * level * (7 - resource)}}));
}

Data makeMonster(Place place, std::int64_t type, std::int64_t level) {
    return cellOf(
        place, CellKind::Monster, level,
        Data::map({{"id", type}, {"type", type}, {"hp", 100}, {"power", level * (6'000 + 1'500 * type)}}));
}

Data wildCell(Caller& caller, Place place) {
    Random random(seedOf(place));
    const int lot = random.upTo(100);
    if (lot > 13 || landAt(caller, place) != LandKind::Plain) return {};
    if (lot <= 8) return makeField(place, random.upTo(5), random.upTo(5));
    constexpr std::uint64_t places = 1024 * 1024;
    // Adding whole multiples of the number of places keeps the seeds of one season apart from
    // those of the next.
    Random guest(seedOf(place) + places * static_cast<std::uint64_t>(seasonAt(caller.now, place)));
    if (lot <= 12) return makeMonster(place, guest.upTo(9), guest.upTo(2));
    const auto lairs = static_cast<int>(caller.world.tables.rows("brannock_lair").size());
    return makeNest(place, guest.upTo(lairs));
}

double seasonEnd(double now, Place place) {
    // Undoes the shift that seasonAt() added. With a shift of 10000 and now at 100000, season 1 is
    // running and ends at 2 * 86400 - 10000 = 162800.
    return std::floor((seasonAt(now, place) + 1) * season - shiftOf(place));
}

}  // namespace localserver
