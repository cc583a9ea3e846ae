#pragma once

#include "core/tables/ConfigTable.h"

#include <string>

/// A buff by its id, "<target>_<effect>" as in "10_spd_train".
struct BuffTypeRow {
    std::string name_key;
    std::string type_key;  ///< the text key of its group's title
    int type = 0;
    int type_show = 0;        ///< the group
    int sort = 0;             ///< place in lists
    int surface_open = 0;     ///< 1: listed among the lord's buffs
    int percentage = 0;       ///< 1: shown as a percentage
    int lord_power_open = 0;  ///< 1: the lord's own share is shown, too
};
extern const ConfigTable<BuffTypeRow> buffTypes;
