/*
 * Defines the lord's tables for levels, attributes, soldier shares and stamina, with the reckoning
 * on top of them. Level rows hold total experience, so progress inside a level is the difference
 * between two rows. getNeedExp reports a missing row as nothing, and by this the functions for
 * progress and level gain recognise the table's end.
 */
#include "game/lord/LordTables.h"

#include "base/Log.h"

#include <algorithm>

template <>
Fields<LordLevelRow> fieldsOf() {
    return {{"exp_need", &LordLevelRow::exp_need, required}, {"lords_lv", &LordLevelRow::lords_lv}};
}
const ConfigTable<LordLevelRow> lordLevels{"lord_exp"};

namespace lordExp {

// The count equals the top level only while the rows run from level 1 without a gap.
int getMaxLv() { return static_cast<int>(lordLevels.size()); }

std::optional<std::int64_t> getNeedExp(int level) {
    const LordLevelRow* row = lordLevels.find(text::of("lordlv_", level));
    return row ? std::optional(row->exp_need) : std::nullopt;
}

// A span of 0 cannot be divided by; it stands for the top level and gives a full bar.
float LevelExp::rate() const { return span > 0 ? std::clamp(float(into) / float(span), 0.f, 1.f) : 1; }

// If this level begins at 100 and the next at 250, an `exp` of 130 gives 30 of 150, a rate of 0.2.
LevelExp getCurrentLevelExp(int level, std::int64_t exp) {
    const auto start = getNeedExp(level), next = getNeedExp(level + 1);
    return start && next ? LevelExp{exp - *start, *next - *start} : LevelExp{};
}

// With 100, 250 and 500 needed for levels 4, 5 and 6, a lord of level 3 with 300 gains 2. A need
// of 0 ends the count, because otherwise it would pass as a level reached.
int levelsGained(int level, std::int64_t exp) {
    int gained = 0;
    while (const auto need = getNeedExp(level + gained + 1)) {
        if (*need == 0) log::warn("lord_exp: level ", level + gained + 1, " needs no experience");
        if (*need == 0 || *need > exp) break;
        ++gained;
    }
    return gained;
}

}  // namespace lordExp

namespace {

struct FirstLevelRow : LordBonus {};

}  // namespace

template <>
Fields<FirstLevelRow> fieldsOf() {
    return {{"t_attack", &FirstLevelRow::t_attack, required},
            {"t_wisdom", &FirstLevelRow::t_wisdom, required},
            {"t_def", &FirstLevelRow::t_def, required},
            {"t_hp", &FirstLevelRow::t_hp, required}};
}

namespace {

const ConfigTable<FirstLevelRow> firstLevel{"lord"};
/// Stats by attribute, and what a point of it adds to them.
const ConfigTable<std::vector<std::pair<std::string, double>>> attributes{"lord_attribute"};

}  // namespace

// Each level after the first adds 1 to all four attributes: level 5 is the first row plus 4.
LordBonus lordAttribute::getDataByLv(int level) {
    LordBonus values = firstLevel["lord_1"];
    for (const auto& [name, value] : lordAttributes) values.*value += level - 1;
    return values;
}

// The linear search keeps the table's order, which a sorted set would lose.
std::vector<std::string> lordAttribute::getType() {
    std::vector<std::string> stats;
    for (const auto& [attribute, raised] : attributes)
        for (const auto& [stat, amount] : raised)
            if (std::find(stats.begin(), stats.end(), stat) == stats.end()) stats.push_back(stat);
    return stats;
}

template <>
Fields<LordSoldierRow> fieldsOf() {
    return {
        {"attribute_coff", &LordSoldierRow::attribute_coff, required},
        {"atk_p", &LordSoldierRow::atk_p},
        {"atk_m", &LordSoldierRow::atk_m},
        {"def_p", &LordSoldierRow::def_p},
        {"def_m", &LordSoldierRow::def_m},
        {"hp", &LordSoldierRow::hp},
        {"hp_max", &LordSoldierRow::hp_max},
    };
}
const ConfigTable<LordSoldierRow> lordSoldierShares{"lord_attribute_soldier"};

template <>
Fields<LordStaminaRow> fieldsOf() {
    return {{"power_restore", &LordStaminaRow::power_restore, required},
            {"power_max", &LordStaminaRow::power_max, required},
            {"power_item", &LordStaminaRow::power_item, required},
            {"time", &LordStaminaRow::time, required}};
}
const ConfigTable<LordStaminaRow> lordStamina{"lord_power"};
