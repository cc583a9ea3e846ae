#pragma once

#include "core/tables/ConfigTable.h"

#include <optional>
#include <string>

/// A level of the peerage, by its number from 1.
struct PrestigeTitleRow {
    double prestige_need = 0;    ///< the total at which it is reached
    double single_prestige = 0;  ///< from the level below to this one
};
extern const ConfigTable<PrestigeTitleRow> prestigeTitles;

/// A good of the peerage's shop, by the number from 1 that a purchase sends.
struct PrestigeGoodRow {
    std::string item;
    int num = 0;
    double price = 0;
    std::string god_type;         ///< the price's currency: "D" or "G"
    int prestige_title_lv = 0;    ///< the lowest level that may buy it
    int limit = 0, discount = 0;  ///< the client has no use for these
};
extern const ConfigTable<PrestigeGoodRow> prestigeGoods;

namespace prestige {

/// The first level that lies above one total and not above the other; a gain past two levels gives the lower.
std::optional<int> reachedBetween(double before, double after);

}  // namespace prestige
