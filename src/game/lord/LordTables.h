#pragma once

#include "game/core/ConfigTable.h"

#include <cstdint>
#include <map>
#include <string>
#include <string_view>
#include <vector>

struct LordLevelRow {
    std::int64_t exp_need = 0;  ///< experience since level 1 with which this level begins
};
/// Rows "lordlv_1", "lordlv_2" …
extern const ConfigTable<LordLevelRow> lordLevels;

/// Which stats of his army the lord's attributes raise, each once, in the order in which texts list them.
namespace lordAttribute {
std::vector<std::string> getType();
}

struct LordStaminaRow {
    int power_restore = 0;  ///< up to here it comes back by itself
    int power_max = 0;      ///< with what items give
    int power_item = 0;     ///< from items in one day
};
/// Potions that are bought one by one: how many a day, and what the last of them cost.
struct LordPowerPriceRow {
    int need_vip_lv = 0;
    struct Price {
        int num = 0;
        int price = 0;  ///< diamonds
    };
    std::map<std::string, Price, std::less<>> item_price;
};
/// Rows "1", "2" … by the VIP level.
extern const ConfigTable<LordPowerPriceRow> lordPowerPrices;
/// Nothing for an item that can be bought without a limit.
const LordPowerPriceRow::Price* getPowerPrice(std::string_view item, int vipLv);

/// The row is "PW".
extern const ConfigTable<LordStaminaRow> lordStamina;
