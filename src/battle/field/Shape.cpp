/*
 * Works out how far a team extends on either side of its column, from the ranks that still hold
 * figures.
 */
#include "battle/field/Shape.h"

namespace battle {

Shape Shape::of(Ranks occupied, TEAM_DIRECTION direction) {
    int lowest = 0, highest = 0;
    for (int rank = 1; rank <= teamRanks; ++rank) {
        if (!occupied[rank - 1]) continue;
        if (lowest == 0) lowest = rank;
        highest = rank;
    }
    constexpr int half = TEAM_WIDTH_CELL / 2;
    if (lowest == 0) return {.frontCellWidth = -half, .backCellWidth = 0};
    // With ranks 2 and 3 occupied, the front width is 3 − 1 · 2 = 1, the back width 3 − 0 = 3 and
    // the team width 2.
    return {.occupied = occupied,
            .frontCellWidth = half - (lowest - 1) * SOLDIER_WIDTH,
            .backCellWidth = half - (teamRanks - highest) * SOLDIER_WIDTH,
            .teamWidth = highest - lowest + 1,
            .firstRow = direction == TEAM_DIRECTION::BACK ? lowest : highest};
}

}  // namespace battle
