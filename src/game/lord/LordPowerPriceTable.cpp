/*
 * Prices items whose cost rises with the purchases of a day. A row gives, by item, the last
 * purchase that still has its price, and the same number is the daily limit for the row's VIP
 * level. So getDailyLimit picks one row, while getAllPrice walks through them all.
 */
#include "game/lord/LordPowerPriceTable.h"

#include "core/tables/ConfigTable.h"

#include <algorithm>
#include <cmath>
#include <map>

struct DayPrice {
    int num = 0;  ///< the last purchase of a day for this price; so many are allowed at this VIP level
    double price = 0;
};
struct PowerPriceRow {
    int need_vip_lv = 0;
    std::map<std::string, DayPrice, std::less<>> item_price;
};

template <>
Fields<DayPrice> fieldsOf() {
    return {{"num", &DayPrice::num, required}, {"price", &DayPrice::price, required}};
}
template <>
Fields<PowerPriceRow> fieldsOf() {
    return {{"need_vip_lv", &PowerPriceRow::need_vip_lv, required},
            {"item_price", &PowerPriceRow::item_price, required}};
}
static const ConfigTable<PowerPriceRow> rows{"lord_power_price"};

namespace lordPowerPrice {

// Row "1" stands for the whole table here: an item missing from it is not listed.
std::vector<std::string> getVIPItemType() {
    std::vector<std::string> ids;
    for (const auto& [id, price] : rows["1"].item_price) ids.push_back(id);
    return ids;
}

bool isPricedByDay(std::string_view item) { return rows["1"].item_price.contains(item); }

std::optional<int> getDailyLimit(std::string_view item, int vipLevel) {
    for (const auto& [key, row] : rows) {
        const auto found = row.item_price.find(item);
        if (row.need_vip_lv == vipLevel && found != row.item_price.end()) return found->second.num;
    }
    return {};
}

// Takes from each price step the purchases that fall into it, so the rows must come with rising
// `num`. With 10 up to the 2nd and 20 up to the 5th, 3 more after 1 cost 1 * 10 + 2 * 20 = 50.
// Purchases past the last step add nothing.
double getAllPrice(std::string_view item, int boughtToday, int count) {
    double total = 0;
    int bought = boughtToday;
    const int last = boughtToday + count;
    for (const auto& [key, row] : rows) {
        const auto found = row.item_price.find(item);
        if (found == row.item_price.end()) continue;
        const auto [until, price] = found->second;
        const int here = std::clamp(std::min(until, last) - bought, 0, count);
        total += price * here;
        bought += here;
    }
    // A fraction below 1 still costs one diamond; otherwise 7.9 becomes 7, and 0 stays 0.
    return total > 0 && total < 1 ? 1 : std::floor(total);
}

}  // namespace lordPowerPrice
