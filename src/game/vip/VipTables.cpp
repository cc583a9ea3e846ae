/*
 * Reads the tables of VIP levels and bonuses and answers questions about levels, points and
 * progress. Levels count from 0 and row keys from 1, and find() and at() hide that shift from
 * callers. The first gives null for a level outside the table, the second falls back to the
 * nearest row.
 */
#include "game/vip/VipTables.h"

#include <algorithm>

template <>
Fields<VipLevelRow> fieldsOf() {
    return {{"need_score", &VipLevelRow::need_score, required},
            {"login_score", &VipLevelRow::login_score, required},
            {"continue_score", &VipLevelRow::continue_score, required},
            {"refresh_period", &VipLevelRow::refresh_period},
            {"gift_duration_time", &VipLevelRow::gift_duration_time},
            {"giving_time", &VipLevelRow::giving_time},
            {"item", &VipLevelRow::item},
            {"vip_effect", &VipLevelRow::vip_effect, required},
            {"effect", &VipLevelRow::effect},
            {"effect_pc", &VipLevelRow::effect_pc}};
}
template <>
Fields<VipBuffRow> fieldsOf() {
    return {{"judge", &VipBuffRow::judge},
            {"type_num", &VipBuffRow::type_num},
            {"target_f", &VipBuffRow::target_f, required},
            {"effect", &VipBuffRow::effect, required}};
}

/// The first row is that of level 0.
static const ConfigTable<VipLevelRow> levels{"payment_vip_effect"};
const ConfigTable<std::vector<VipBuffRow>> vipBuffs{"payment_vip_buff"};

namespace payment_vip_effect {

int getMaxVipLv() { return static_cast<int>(levels.size()) - 1; }

// Level 0 has the key "1", level 4 the key "5".
const VipLevelRow* find(int level) { return levels.find(std::to_string(level + 1)); }

const VipLevelRow& at(int level) { return levels[std::clamp(level, 0, std::max(0, getMaxVipLv())) + 1]; }

std::optional<double> shareOfWay(int level, double score) {
    const VipLevelRow *row = find(level), *next = find(level + 1);
    if (!row || !next) return 1;
    // Keeps the division below from a zero divisor when the next level has no threshold.
    if (next->need_score == 0) return {};
    const double ofLevel = (score - row->need_score) / (next->need_score - row->need_score);
    // With 10 as the highest level, a player halfway from level 3 to 4 gets (3 + 0.5) / 10 = 0.35.
    return (level + std::clamp(ofLevel, 0.0, 1.0)) / getMaxVipLv();
}

// Takes the login's points off again to find the level before it. If level 2 needs 100 and its
// login brings 10, a score of 105 gives 95, so level 1 is tried with its own points.
int pointsOfLogin(int day, int level, double score) {
    while (level > 0 && score - at(level).loginPoints(day) < at(level).need_score) --level;
    return at(level).loginPoints(day);
}

}  // namespace payment_vip_effect
