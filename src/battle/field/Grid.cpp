/*
 * Reads and writes a team's footprint on the bit grid: both methods walk the same rectangle of
 * cells, one to test whether they are free, the other to set or clear them.
 */
#include "battle/field/Grid.h"

namespace battle {
namespace {

/// Visits the cells of the grid that these ranks of a team at `pos` cover.
template <class Visit>
void eachCell(Cell pos, const Shape::Ranks& ranks, Visit visit) {
    // A team at (10, 8) covers columns 8 to 13 and cell rows 5 to 10.
    const Cell lowest{pos.x - SOLDIER_WIDTH, pos.y - TEAM_HEIGHT_CELL / 2};
    for (int across = 0; across < TEAM_WIDTH_CELL; ++across) {
        if (!ranks[across / SOLDIER_WIDTH]) continue;
        for (int along = 0; along < TEAM_HEIGHT_CELL; ++along)
            if (const Cell cell{lowest.x + across, lowest.y + along}; Grid::contains(cell)) visit(cell);
    }
}

}  // namespace

bool Grid::checkCellsByPos(Cell pos) const {
    bool isFree = true;
    eachCell(pos, Shape::allRanks, [&](Cell cell) { isFree = isFree && !isTaken(cell); });
    return isFree;
}

void Grid::setCellByPos(Cell pos, const Shape::Ranks& ranks, bool taken) {
    eachCell(pos, ranks, [&](Cell cell) {
        Column& column = columns_[cell.x - 1];
        column = taken ? column | bitOf(cell.y) : column & ~bitOf(cell.y);
    });
}

}  // namespace battle
