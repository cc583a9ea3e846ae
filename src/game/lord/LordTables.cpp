#include "game/lord/LordTables.h"

#include <algorithm>

template <>
Fields<LordLevelRow> fieldsOf() {
    return {{"exp_need", &LordLevelRow::exp_need, required}};
}
const ConfigTable<LordLevelRow> lordLevels{"lord_exp"};

namespace {

/// Stats by attribute, and what a point of it adds to them.
const ConfigTable<std::vector<std::pair<std::string, double>>> attributes{"lord_attribute"};

}  // namespace

std::vector<std::string> lordAttribute::getType() {
    std::vector<std::string> stats;
    for (const auto& [attribute, raised] : attributes)
        for (const auto& [stat, amount] : raised)
            if (std::find(stats.begin(), stats.end(), stat) == stats.end()) stats.push_back(stat);
    return stats;
}

template <>
Fields<LordStaminaRow> fieldsOf() {
    return {{"power_restore", &LordStaminaRow::power_restore, required},
            {"power_max", &LordStaminaRow::power_max, required},
            {"power_item", &LordStaminaRow::power_item, required}};
}
const ConfigTable<LordStaminaRow> lordStamina{"lord_power"};
