/*
 * Chooses the column at which a team enters another row. It first lists the places beside the
 * teams of that row, and notes for each whether an enemy is in range from there and whether it
 * lies between teams. Then it goes through the combinations of side and reach in an order set by
 * the team's direction and crowding, and takes the nearest place of the first one that offers any.
 */
#include "battle/field/PlaceSearch.h"

#include "battle/field/Field.h"
#include "battle/fight/ShortList.h"
#include "battle/teams/BattleTeam.h"

#include <algorithm>
#include <optional>

namespace battle {
namespace {

constexpr int leastRangeOfRanged = 6;

struct Place {
    int column = 0;
    bool reachable = false;  ///< an enemy is in range from there
    bool liesBetween = false;
};
using Places = ShortList<Place, 4 * mostTeamsOfSide>;

/// Places on one side of the team: `step` is −1 for the low side and +1 for the high.
struct Group {
    int step;
    bool reachable;
};
using Preference = std::array<Group, 4>;
// Earlier entries win. A crowded team tries both groups ahead of it before either behind; a team
// alone tries both sides with an enemy in range before it settles for a place without one.
constexpr Preference crowdedFacingBack{{{-1, true}, {-1, false}, {+1, false}, {+1, true}}};
constexpr Preference crowdedFacingFront{{{+1, true}, {+1, false}, {-1, true}, {-1, false}}};
constexpr Preference aloneFacingBack{{{-1, true}, {+1, true}, {-1, false}, {+1, false}}};
constexpr Preference aloneFacingFront{{{+1, true}, {-1, true}, {+1, false}, {-1, false}}};

const Preference& preferenceOf(const BattleTeam& team, bool crowded) {
    if (team.getDirection() == TEAM_DIRECTION::BACK) return crowded ? crowdedFacingBack : aloneFacingBack;
    return crowded ? crowdedFacingFront : aloneFacingFront;
}

bool checkAttackByPos(const BattleTeam& team, const Teams& row, int column) {
    return std::ranges::any_of(row, [&](const TeamBase* other) {
        // Centres 10 columns apart leave a gap of 10 − 6 + 2 = 6, so a range of 6 just reaches.
        const int gap = std::abs(column - other->point.x) - TEAM_WIDTH_CELL + SOLDIER_WIDTH;
        return checkEnemy(team, *other) && gap <= team.getAtkDis();
    });
}

bool liesBetweenTeams(const Teams& row, int column) {
    return std::ranges::any_of(row, [&](const TeamBase* team) { return team->point.x < column; }) &&
           std::ranges::any_of(row, [&](const TeamBase* team) { return team->point.x > column; });
}

/// Right beside each team of the row, on those sides where its neighbour leaves room for another.
Places placesIn(const Teams& row, const BattleTeam& team) {
    Places places;
    for (int position = 0; position < int(row.size()); ++position) {
        for (const int side : {-1, +1}) {
            const int neighbour = position + side;
            const bool hasNeighbour = neighbour >= 0 && neighbour < int(row.size());
            if (hasNeighbour && getDistanceByCell(*row[position], *row[neighbour]) < 2 * TEAM_WIDTH_CELL)
                continue;
            // Two neighbours can offer the same column: teams at 20 and 32 both yield 26. The
            // duplicate is harmless, since a tie keeps the first.
            const int column = row[position]->point.x + side * TEAM_WIDTH_CELL;
            places.push_back({column, checkAttackByPos(team, row, column), liesBetweenTeams(row, column)});
        }
    }
    return places;
}

/// The first on a tie. A place at the team's own column lies on both sides.
std::optional<int> nearest(const Places& places, int from, Group group, bool liesBetween) {
    std::optional<int> best;
    int least = SCEEN_ROW_CELL;
    for (const Place& place : places) {
        // Negative for a place on the other side of the team, which the check below drops.
        const int distance = (place.column - from) * group.step;
        if (place.reachable != group.reachable || place.liesBetween != liesBetween) continue;
        if (distance < 0 || distance >= least) continue;
        least = distance;
        best = place.column;
    }
    return best;
}

}  // namespace

int findEnemy(const Field& field, const BattleTeam& team, int targetRow, bool crowded) {
    // Has to come before the row is fetched: it also fails for a row number that doesn't exist,
    // and `row` doesn't check its index.
    if (!field.checkRowEnemy(team, targetRow)) return team.point.x;
    const Places places = placesIn(field.row(targetRow), team);
    const bool isMelee = team.getAtkDis() < leastRangeOfRanged;
    // Side and reach outweigh the preference for gaps or ends, which only decides the order within
    // one group.
    for (const Group group : preferenceOf(team, crowded))
        for (const bool liesBetween : {isMelee, !isMelee})
            if (const auto column = nearest(places, team.point.x, group, liesBetween)) return *column;
    return noPlace;
}

}  // namespace battle
