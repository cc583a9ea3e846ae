/*
 * Loads the list of lord statistics, whose rows must each have an id, a group and both text keys.
 */
#include "game/lord/LordStatisticsTable.h"

template <>
Fields<StatisticRow> fieldsOf() {
    return {{"id", &StatisticRow::id, required},
            {"type", &StatisticRow::type, required},
            {"type_key", &StatisticRow::type_key, required},
            {"name_key", &StatisticRow::name_key, required}};
}

const ConfigTable<StatisticRow> lordStatistics{"brannock_interface"};
