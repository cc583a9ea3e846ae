#pragma once

#include "game/wall/WallRecords.h"

#include <map>
#include <string>
#include <vector>

struct SoldierRow;

/// What an order at the wall costs.
struct TrapCost {
    std::map<std::string, double> resources;
    double baseSeconds = 0;  ///< before any effect
    double seconds = 0;
    double diamonds = 0;  ///< to have it at once: for the time, and for the resources that are short
};

namespace trap {

/// Null for a kind without a row, which is logged.
const SoldierRow* rowOf(const std::string& id);
/// All kinds by their grades, in the order of the trap list.
std::map<int, std::vector<const SoldierRow*>> byGrade();
std::string iconOf(const SoldierRow& row);

TrapCost trainingCost(const SoldierRow& row, int count);
TrapCost repairCost(const TrapCounts& counts);

}  // namespace trap
