/*
 * Reads the f_technology table and answers lookups on it. Single levels are found by a key made of
 * id and level, while the unlock list walks all rows.
 */
#include "game/research/TechnologyRates.h"

#include <map>

template <>
Fields<TechnologyRateRow::Effect> fieldsOf() {
    using Effect = TechnologyRateRow::Effect;
    return {{"rate", &Effect::rate}, {"type", &Effect::type}};
}

template <>
Fields<TechnologyRateRow> fieldsOf() {
    return {
        {"id", &TechnologyRateRow::id, required},
        {"lv", &TechnologyRateRow::lv, required},
        {"icon", &TechnologyRateRow::icon},
        {"open", &TechnologyRateRow::open},
        {"page", &TechnologyRateRow::page},
        {"pos", &TechnologyRateRow::pos},
        {"up_need_buildlv", &TechnologyRateRow::up_need_buildlv},
        {"need_time", &TechnologyRateRow::need_time},
        {"need_res", &TechnologyRateRow::need_res},
        {"need_tech", &TechnologyRateRow::need_tech},
        {"effect", &TechnologyRateRow::effect},
    };
}

const ConfigTable<TechnologyRateRow> technologyRates{"f_technology"};

namespace technologies {

// Builds keys such as "TC1_3". Callers rely on a missing key giving a row with default values,
// whose id is empty.
static const TechnologyRateRow& rowOf(std::string_view id, int lv) {
    return technologyRates[text::of(id, '_', lv)];
}

double getRateByLvUp(std::string_view id, int lv) { return rowOf(id, lv).effect.rate; }

int getMaxRateLv(std::string_view id) {
    // Counts up from level 1 and stops at the first missing row, so levels 1, 2 and 4 give 2.
    int lv = 0;
    while (!rowOf(id, lv + 1).id.empty()) ++lv;
    return lv;
}

int getType(std::string_view id) {
    const auto& types = rowOf(id, 1).effect.type;
    return types.empty() ? 0 : types.front();
}

std::vector<const TechnologyRateRow*> getCanUnlockTech(int instituteLv) {
    std::map<std::string, const TechnologyRateRow*> lowest;
    for (const auto& [key, row] : technologyRates) {
        if (row.up_need_buildlv != instituteLv) continue;
        // Keeps one row per id whatever the table's order: if levels 3 and 4 both need this
        // institute level, 3 stays or replaces 4. The map also sorts the result by id.
        const auto [known, isNew] = lowest.try_emplace(row.id, &row);
        if (!isNew && row.lv < known->second->lv) known->second = &row;
    }
    std::vector<const TechnologyRateRow*> unlocked;
    for (const auto& [id, row] : lowest) unlocked.push_back(row);
    return unlocked;
}

}  // namespace technologies
