#pragma once

#include "base/Data.h"
#include "battle/tables/Fighters.h"
#include "core/tables/CommonEnums.h"
#include "core/tables/ConfigTable.h"

#include <string>
#include <vector>

/// `grade`, `model`, `property` and `feature` are the battle's.
struct SoldierRow : battle::SoldierInfo {
    std::string soldier_id;
    int lv = 1;
    std::string name;
    SoldierType type{};
    SoldierBigType sort{};
    double train_time = 0;  ///< seconds for one, before any effect
    Data need_res;
    double heal_cost_rate = 0;  ///< the share of `need_res` that a cure or a repair takes
    double time_cost_rate = 0;  ///< … and of `train_time`
    int strength = 0;           ///< the power of one
    double food_consume = 0;    ///< the food that one eats in an hour
    int weight = 0;             ///< the load that one carries
    int speed = 0;              ///< on the march
    std::string restrain_arm;   ///< a text key for the troops that it counters
    // --- To raise all of them to this level; at level 1, the barracks that unlock them
    Data up_need_res;
    double up_need_time = 0;
    std::string up_need_build;
    int up_need_buildlv = 0;
    // --- In battle
    std::string head, whole;  ///< pictures
    int range = 1;            ///< 1 melee, 2 ranged
};
bool readValue(SoldierRow& row, const Data& data, Reading& reading);
/// Soldiers and traps; rows "S1_1", "S1_2" …
extern const ConfigTable<SoldierRow> soldiers;

namespace soldier {

/// An empty row when there is none.
const SoldierRow& getConfigById_Lv(std::string_view id, int lv = 1);
/// The soldier's highest level; 0 for an unknown one.
int getNeedItemFast(std::string_view id);
/// The rows of all levels, by ascending grade.
std::vector<const SoldierRow*> getConfigsBySort(SoldierBigType sort);
/// The same of the barracks' soldiers of one type.
std::vector<const SoldierRow*> getSoldiersByType(SoldierType type);

}  // namespace soldier
