#pragma once

#include "game/army/ArmyRecords.h"

#include <string>
#include <vector>

struct SoldierRow;

/// So many soldiers of one kind.
struct SoldierCount {
    const SoldierRow* row;  ///< of level 1
    int num;
};
using SoldierCounts = std::vector<SoldierCount>;

/// The player's soldiers as the screens list them. A kind without a row is logged and left out of the lists.
namespace stock {

/// All zero for a kind that the player has never had.
SoldierDataStruct of(const std::string& soldier_id);

/// Strongest first.
SoldierCounts wounded();
/// Those who are neither wounded nor away: a column for each type that has any, strongest first in each.
std::vector<SoldierCounts> standingByType();

int totalOf(const SoldierCounts& counts);

}  // namespace stock
