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

template <>
Fields<LordPowerPriceRow::Price> fieldsOf() {
    return {{"num", &LordPowerPriceRow::Price::num, required},
            {"price", &LordPowerPriceRow::Price::price, required}};
}
template <>
Fields<LordPowerPriceRow> fieldsOf() {
    return {{"need_vip_lv", &LordPowerPriceRow::need_vip_lv, required},
            {"item_price", &LordPowerPriceRow::item_price, required}};
}
const ConfigTable<LordPowerPriceRow> lordPowerPrices{"lord_power_price"};

const LordPowerPriceRow::Price* getPowerPrice(std::string_view item, int vipLv) {
    for (const auto& [id, row] : lordPowerPrices) {
        const auto price = row.item_price.find(item);
        if (row.need_vip_lv == vipLv && price != row.item_price.end()) return &price->second;
    }
    return nullptr;
}
