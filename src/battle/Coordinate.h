#pragma once

// From the grid to the battle map. The rules time flights and walks by these distances.

#include "battle/BattleEnums.h"
#include "battle/Point.h"

namespace battle {

/// The size of a cell on the map, in pixels.
inline constexpr double DIAMOND_SIZE_WIDTH = 56, DIAMOND_SIZE_HEIGHT = 28;

/// A team's slots form three ranks of five places. Rank 1 lies on the side of the lower columns.
inline constexpr int teamRanks = 3, placesInRank = 5;
inline constexpr int middleRank = 2, middlePlace = 3;
constexpr int rankOf(int slot) { return (slot - 1) / placesInRank + 1; }
constexpr int placeOf(int slot) { return (slot - 1) % placesInRank + 1; }
constexpr int slotAt(int rank, int place) { return (rank - 1) * placesInRank + place; }

/// Higher columns lie further left and lower.
Point getPositionByPoint(Cell cell);
/// The cell at a point of a map that lies at `origin`.
Cell getGridPointByPosition(Point point, Point origin = {});
/// A slot's offset from its team's point.
Point getPositionByIndex(int slot);

double getDistanceInTeam(int slot, int otherSlot);
double getDistanceDiffrentTeam(Cell team, int slot, Cell otherTeam, int otherSlot);
double getDistanceTeams(Cell team, Cell otherTeam);

}  // namespace battle
