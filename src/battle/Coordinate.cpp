/*
 * Turns cells and slots into pixels on a map of diamonds, and points back into cells. The distance
 * functions build on these conversions: a figure's place is its team's point plus its slot's
 * offset.
 */
#include "battle/Coordinate.h"

namespace battle {
namespace {

constexpr Point cellZero{1600, 1190};
constexpr Point firstSlot{-28, 42};
constexpr double halfWidth = DIAMOND_SIZE_WIDTH / 2, halfHeight = DIAMOND_SIZE_HEIGHT / 2;

Point pointOfFigure(Cell team, int slot) {
    const Point point = getPositionByPoint(team), offset = getPositionByIndex(slot);
    return {point.x + offset.x, point.y + offset.y};
}

}  // namespace

Point getPositionByPoint(Cell cell) {
    return {cellZero.x + halfWidth * (cell.y - cell.x), cellZero.y - halfHeight * (cell.x + cell.y)};
}

// Solves the equations of getPositionByPoint for x and y, which works because a cell is twice as
// wide as it is high. Cell {10, 4} lies at {1432, 994}: right is -168 and down is 196, so (392 +
// 168) / 56 gives 10 and (392 - 168) / 56 gives 4. Rounding down keeps points just below 0 out of
// cell 0.
Cell getGridPointByPosition(Point point, Point origin) {
    const double right = point.x - origin.x - cellZero.x, down = cellZero.y - (point.y - origin.y);
    return {int(std::floor((2 * down - right) / DIAMOND_SIZE_WIDTH)),
            int(std::floor((2 * down + right) / DIAMOND_SIZE_WIDTH))};
}

Point getPositionByIndex(int slot) {
    const int rank = rankOf(slot) - 1, place = placeOf(slot) - 1;
    return {firstSlot.x - DIAMOND_SIZE_WIDTH * rank + halfWidth * place,
            firstSlot.y - DIAMOND_SIZE_HEIGHT * rank - halfHeight * place};
}

double getDistanceInTeam(int slot, int otherSlot) {
    return getDistanceByPoints(getPositionByIndex(slot), getPositionByIndex(otherSlot));
}

double getDistanceDiffrentTeam(Cell team, int slot, Cell otherTeam, int otherSlot) {
    return getDistanceByPoints(pointOfFigure(team, slot), pointOfFigure(otherTeam, otherSlot));
}

double getDistanceTeams(Cell team, Cell otherTeam) {
    return getDistanceByPoints(getPositionByPoint(team), getPositionByPoint(otherTeam));
}

}  // namespace battle
