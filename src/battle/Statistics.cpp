/*
 * Gives access to the figures of each team and turns the result of a battle into the data that the
 * server takes. Camps and positions count from 1 outside and from 0 in the arrays, and both team()
 * and byPosition make that shift.
 */
#include "battle/Statistics.h"

#include "base/Data.h"

namespace battle {
namespace {

using Side = std::array<TeamStatistics, teamPositions>;

template <class Value>
Data byPosition(const Side& side, std::optional<Value> TeamStatistics::*field) {
    Data values = Data::map();
    int teamPos = 0;
    for (const TeamStatistics& team : side) values.set(std::to_string(++teamPos), team.*field);
    return values;
}

Data dataOf(const Side& side) {
    return Data::map({
        {"soldierDead", byPosition(side, &TeamStatistics::soldierDead)},
        {"heroDead", byPosition(side, &TeamStatistics::heroDead)},
        {"output", byPosition(side, &TeamStatistics::output)},
        {"soldier", byPosition(side, &TeamStatistics::soldier)},
        {"residualHP", byPosition(side, &TeamStatistics::residualHP)},
        {"residualAnger", byPosition(side, &TeamStatistics::residualAnger)},
    });
}

// The "auto" key is written only when it is set. A record read back without it gets false, the
// member's default.
Data dataOf(const RecordedCast& cast) {
    Data entry = Data::map({{"teamId", cast.teamId}, {"frameIndex", cast.frameIndex}});
    if (cast.automatic) entry.set("auto", 1);
    return entry;
}

}  // namespace

// Camp 2 with position 9 gives sides[1][8]; anything out of range gives null instead of an access
// beyond the arrays.
const TeamStatistics* Statistics::team(int camp, int teamPos) const {
    if (camp < 1 || camp > int(sides.size()) || teamPos < 1 || teamPos > teamPositions) return nullptr;
    return &sides[camp - 1][teamPos - 1];
}

TeamStatistics* Statistics::team(int camp, int teamPos) {
    // Shares the range check of the const overload. Casting the const away is allowed, because
    // this object isn't const here.
    return const_cast<TeamStatistics*>(std::as_const(*this).team(camp, teamPos));
}

Data Statistics::getData() const {
    Data casts = Data::map();
    int number = 0;
    for (const RecordedCast& cast : replay) casts.set(std::to_string(++number), dataOf(cast));

    Data data = Data::map();
    // Until there is a winner, the data has neither time nor seed, though it already lists the
    // casts and both camps.
    if (winner) {
        data.set("winner", *winner);
        data.set("time", time);
        // The seed lies among the numbered casts. Its key is no number, so readCasts passes over
        // it when such a map is read again.
        casts.set("seed", seed);
    }
    data.set("lordUse", Data::map());
    data.set("replay", casts);
    data.set("1", dataOf(sides[0]));
    data.set("2", dataOf(sides[1]));
    return data;
}

}  // namespace battle
