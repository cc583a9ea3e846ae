#pragma once

#include "core/tables/ConfigTable.h"

/// What the guild's goddess does for the members' works, by her level.
struct GoddessRow {
    int help_num = 0;        ///< how often she helps with one
    double time_reduce = 0;  ///< seconds each time
    double exp_need = 0;     ///< for this level
    int need_diamond = 0;    ///< for the next level at once
    double exp_add = 0;
};
extern const ConfigTable<GoddessRow> goddess;
