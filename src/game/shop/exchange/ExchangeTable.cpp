/*
 * Reads the directory of the coin shops and gives the rows marked as open, sorted by the lord
 * level that unlocks them.
 */
#include "game/shop/exchange/ExchangeTable.h"

#include "core/player/FunctionUnlock.h"

#include <algorithm>

template <>
Fields<ExchangeRow> fieldsOf() {
    return {{"open", &ExchangeRow::open},
            {"entrance_id", &ExchangeRow::entrance_id, required},
            {"panel_key", &ExchangeRow::panel_key, required},
            {"describe_key", &ExchangeRow::describe_key, required},
            {"reward", &ExchangeRow::reward},
            {"coin_type", &ExchangeRow::coin_type}};
}
static const ConfigTable<ExchangeRow> shops{"store_show"};

std::vector<ListedShop> listedShops() {
    std::vector<ListedShop> listed;
    for (const auto& [key, row] : shops)
        if (row.open == 1) listed.push_back({std::string(key), row});
    // Stable, so shops of one level keep the order of the table: levels 10, 5, 10 give the second
    // row, then the first and the third.
    std::ranges::stable_sort(listed, {}, [](const ListedShop& shop) {
        return functions::getLordLvByItemType(shop.row.entrance_id);
    });
    return listed;
}
