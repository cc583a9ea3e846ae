/*
 * Describes how rows of the world's tables are read and defines the tables themselves, each by its
 * name in the configuration. The tables are shared with other code directly, except for the
 * monsters, which are reached through getMonster.
 */
#include "game/world/WorldTables.h"

template <>
Fields<WonderRow> fieldsOf() {
    return {{"name_key", &WonderRow::name_key, required}, {"pos", &WonderRow::pos, required}};
}
const ConfigTable<WonderRow> wonders{"brannock_wonder_coordinate"};

template <>
Fields<KingdomBuffRow> fieldsOf() {
    return {
        {"lv", &KingdomBuffRow::lv},
        {"type", &KingdomBuffRow::type},
        {"consume", &KingdomBuffRow::consume, required},
        {"buff_name1", &KingdomBuffRow::buff_name1, required},
        {"effects", &KingdomBuffRow::effects},
    };
}
const ConfigTable<KingdomBuffRow> kingdomBuffs{"brannock_kingdom_buff"};

template <>
Fields<MonsterRow> fieldsOf() {
    return {
        {"type", &MonsterRow::type, required},         {"monster_lv", &MonsterRow::monster_lv, required},
        {"name_key", &MonsterRow::name_key, required}, {"reward_show", &MonsterRow::reward_show},
        {"single_energy", &MonsterRow::single_energy}, {"monster_unlock", &MonsterRow::monster_unlock},
    };
}

namespace {

// Kept private because its keys are of no use to callers, who know a monster by type and level.
const ConfigTable<MonsterRow> monsters{"brannock_monster"};

}  // namespace

// Goes through the rows until type and level both match, so its cost grows with the table.
const MonsterRow& getMonster(int type, int level) {
    for (const auto& [place, row] : monsters)
        if (row.type == type && row.monster_lv == level) return row;
    // Static, so that the returned reference stays valid. Its type and level are 0, by which a
    // caller can recognise it.
    static const MonsterRow none;
    return none;
}

template <>
Fields<KingdomRewardRow> fieldsOf() {
    return {{"reward", &KingdomRewardRow::reward, required}};
}
const ConfigTable<KingdomRewardRow> kingdomRewards{"brannock_kingdom_reward"};

template <>
Fields<ResourcePointRow> fieldsOf() {
    return {{"p_type", &ResourcePointRow::p_type, required},
            {"spd_collect", &ResourcePointRow::spd_collect, required}};
}
// Two steps lead to a row: first the id of the place, then its level.
const ConfigTable<std::map<int, ResourcePointRow>> resourcePoints{"brannock_resource"};

const ConfigTable<Data> wonderValues{"brannock_wonder"};
const ConfigTable<Data> aggregations{"brannock_aggregation"};
