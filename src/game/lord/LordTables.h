#pragma once

#include "core/tables/ConfigTable.h"

#include <cstdint>
#include <string>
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
/// The row is "PW".
extern const ConfigTable<LordStaminaRow> lordStamina;
