#pragma once

#include "core/tables/ConfigTable.h"
#include "core/tables/Cost.h"

struct SvipEffect {
    int Bottom_lv = 0;   ///< forging never falls below this level
    int success_lv = 0;  ///< and always succeeds up to this one
    int issue_limit = 0;
};
/// The super-VIP levels, 1 to 17.
struct SvipRow {
    double D_payment = 0;  ///< diamonds paid in all
    int vip_time = 0;      ///< seconds of VIP that come with it
    SvipEffect effect;
    Amounts<double> reward;
    std::string reward_sort, effect_sort;  ///< the order in which the file has both already
};
extern const ConfigTable<SvipRow> svipLevels;

/// A level beyond the table counts as its last one; level 0 has an empty row.
const SvipRow& svipLevelAt(int level);
