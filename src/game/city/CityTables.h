#pragma once

#include "base/Data.h"
#include "core/tables/ConfigTable.h"

#include <map>
#include <string>
#include <vector>

/// The rent of the second build queue.
struct SecondQueueRow {
    double duration_time = 0;  ///< seconds
    int price = 0;             ///< diamonds
};
extern const ConfigTable<SecondQueueRow> secondQueues;

/// What can be bought only from some level on.
struct BuyUnlockRow {
    int lv = 0;
    int svip = 0;
    std::string tip;  ///< says so
};
extern const ConfigTable<BuyUnlockRow> buyUnlocks;

/// What a building of some level does for armies, by its id and then by its level.
struct BuildingBuff {
    int buff_type = 0;
    double buff_up = 0;
    int target_f = 0;
    std::map<std::string, double> effect;  ///< attributes and the share that they gain
};
using BuildingBuffRow = std::map<int, std::vector<BuildingBuff>>;
extern const ConfigTable<BuildingBuffRow> buildingBuffs;
/// Nothing for a building that has none from its first level on.
std::vector<BuildingBuff> getBuildingLevelBuff(std::string_view build_id, int lv);
