/*
 * Holds the tables of the diamond shop and the daily shop and answers questions about them. The
 * `fieldsOf` specializations tie column names to members. The channel decides which of two tables
 * `diamondShop` gives, and `getDataByPage` follows that choice.
 */
#include "game/shop/ShopTables.h"

#include "core/Channel.h"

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

const ConfigTable<DailyShopRow> dailyShop{"daily_store_item"};
static const ConfigTable<int> dailyRules{"daily_store_rule"};
static const ConfigTable<DiamondShopRow> usualGoods{"diamond_store_FB"}, partnerGoods{"diamond_store_PA"};

const ConfigTable<DiamondShopRow>& diamondShop() {
    return isChannel(ChannelType::PLATFORM_ZINTPasko) ? partnerGoods : usualGoods;
}

// A row whose `leader_see` is neither 1 nor 2 is listed for nobody.
std::vector<int> getDataByPage(int page, bool isGuildLeader) {
    constexpr int leaders = 1, everybody = 2;
    std::vector<int> rows;
    for (const auto& [key, row] : diamondShop())
        if (row.page == page && (row.leader_see == everybody || (row.leader_see == leaders && isGuildLeader)))
            rows.push_back(int(text::toNumber(key).value_or(0)));
    return rows;
}

int dailyShopRefreshes() { return dailyRules["store_free_refresh_num"]; }

// Only the second way of paying is searched: with {D 100} and {D 50, FS3 20} the result is 20. A
// good with a single way, or without FS3 in the second, gives 0.
double dailyShopCoins(int id) {
    const auto& prices = dailyShop[id].type_price;
    if (prices.size() < 2) return 0;
    for (const auto& [code, price] : prices[1])
        if (code == "FS3") return price;
    return 0;
}
