#include "game/shop/ShopTables.h"

template <>
Fields<DiamondShopRow> fieldsOf() {
    return {{"item", &DiamondShopRow::item, required},
            {"num", &DiamondShopRow::num},
            {"need_diamond", &DiamondShopRow::need_diamond},
            {"page", &DiamondShopRow::page},
            {"leader_see", &DiamondShopRow::leader_see}};
}
template <>
Fields<DailyShopRow> fieldsOf() {
    return {{"item", &DailyShopRow::item, required},
            {"num", &DailyShopRow::num},
            {"type_price", &DailyShopRow::type_price, required},
            {"count1", &DailyShopRow::count1},
            {"count2", &DailyShopRow::count2},
            {"type", &DailyShopRow::type},
            {"section_id", &DailyShopRow::section_id},
            {"limit_num", &DailyShopRow::limit_num}};
}

const ConfigTable<DiamondShopRow> diamondShop{"diamond_store_FB"};
const ConfigTable<DailyShopRow> dailyShop{"daily_store_item"};

double dailyShopCoins(int id) {
    const auto& prices = dailyShop[id].type_price;
    if (prices.size() < 2) return 0;
    for (const auto& [code, price] : prices[1])
        if (code == "FS3") return price;
    return 0;
}
