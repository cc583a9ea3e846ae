#pragma once

#include "core/tables/ConfigTable.h"

#include <string>

/// One of the numbers that the server counts for every lord: `stat[type][id]` of his record.
struct StatisticRow {
    int id = 0;                      ///< within its group; 1 begins a group
    int type = 0;                    ///< the group
    std::string type_key, name_key;  ///< text keys of the group and the row
};
/// In the order in which screens list them.
extern const ConfigTable<StatisticRow> lordStatistics;
