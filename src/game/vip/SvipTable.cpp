/*
 * Binds the names in the super-VIP table's file to the fields of its rows and looks up rows by
 * level.
 */
#include "game/vip/SvipTable.h"

#include <algorithm>

template <>
Fields<SvipEffect> fieldsOf() {
    return {{"Bottom_lv", &SvipEffect::Bottom_lv},
            {"success_lv", &SvipEffect::success_lv},
            {"issue_limit", &SvipEffect::issue_limit}};
}
template <>
Fields<SvipRow> fieldsOf() {
    return {{"D_payment", &SvipRow::D_payment, required}, {"vip_time", &SvipRow::vip_time, required},
            {"effect", &SvipRow::effect, required},       {"reward", &SvipRow::reward},
            {"reward_sort", &SvipRow::reward_sort},       {"effect_sort", &SvipRow::effect_sort}};
}
const ConfigTable<SvipRow> svipLevels{"payment_svip"};

// Only the upper end is capped: with 17 rows, level 20 reads row 17, while level 5 reads its own.
const SvipRow& svipLevelAt(int level) {
    return svipLevels[std::min(level, static_cast<int>(svipLevels.size()))];
}
