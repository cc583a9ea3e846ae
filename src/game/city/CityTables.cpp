/*
 * Describes the columns of three config tables of the city and binds each table to its name.
 * Building buffs are looked up in two steps, by building and then by level, through the function
 * at the end.
 */
#include "game/city/CityTables.h"

template <>
Fields<SecondQueueRow> fieldsOf() {
    return {
        {"duration_time", &SecondQueueRow::duration_time, required},
        {"price", &SecondQueueRow::price, required},
    };
}
const ConfigTable<SecondQueueRow> secondQueues{"building_second_queue"};

template <>
Fields<BuyUnlockRow> fieldsOf() {
    return {
        {"lv", &BuyUnlockRow::lv},
        {"svip", &BuyUnlockRow::svip},
        {"tip", &BuyUnlockRow::tip},
    };
}
const ConfigTable<BuyUnlockRow> buyUnlocks{"buy_unlock"};

template <>
Fields<BuildingBuff> fieldsOf() {
    return {
        {"buff_type", &BuildingBuff::buff_type, required},
        {"buff_up", &BuildingBuff::buff_up},
        {"target_f", &BuildingBuff::target_f, required},
        {"effect", &BuildingBuff::effect, required},
    };
}
const ConfigTable<BuildingBuffRow> buildingBuffs{"building_buff"};

std::vector<BuildingBuff> getBuildingLevelBuff(std::string_view build_id, int lv) {
    const BuildingBuffRow& levels = buildingBuffs[build_id];
    const auto found = levels.find(lv);
    // Level 1 must exist even when another is asked for: a row with only levels 2 and 3 gives
    // nothing for level 2. The result is a copy, so callers may change it.
    return levels.contains(1) && found != levels.end() ? found->second : std::vector<BuildingBuff>();
}
