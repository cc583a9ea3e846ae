#pragma once

#include "core/tables/ConfigTable.h"
#include "core/tables/Cost.h"

#include <map>
#include <string>

// What the tables tell of kingdoms and their world.

/// By the id of the wonder.
struct WonderRow {
    std::string name_key;
    std::string pos;  ///< its cell, as "120|240"
};
extern const ConfigTable<WonderRow> wonders;

struct KingdomBuffRow {
    int lv = 0;
    int type = 0;
    Amounts<double> consume;
    std::string buff_name1;  ///< the key of its name
    Data effects;            ///< only the server reads them
};
extern const ConfigTable<KingdomBuffRow> kingdomBuffs;

/// One for each level of each `CreepsType`.
struct MonsterRow {
    int type = 0;
    int monster_lv = 0;
    std::string name_key;
    Amounts<double> reward_show;
    int single_energy = 0;       ///< what an attack costs
    std::string monster_unlock;  ///< the technology that it takes
};
/// An empty row when there is none.
const MonsterRow& getMonster(int type, int level = 1);

// --- Still without rows
struct KingdomRewardRow {
    Amounts<double> reward;
};
extern const ConfigTable<KingdomRewardRow> kingdomRewards;

/// A place where resources are collected.
struct ResourcePointRow {
    int p_type = 0;
    double spd_collect = 0;
};
/// By the ids of the places and then by their levels.
extern const ConfigTable<std::map<int, ResourcePointRow>> resourcePoints;

extern const ConfigTable<Data> wonderValues;
extern const ConfigTable<Data> aggregations;
