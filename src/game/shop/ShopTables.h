#pragma once

#include "core/tables/ConfigTable.h"
#include "core/tables/Cost.h"

#include <string>
#include <vector>

/// What diamonds buy.
struct DiamondShopRow {
    std::string item;  ///< its id
    int num = 1;
    int need_diamond = 0;
    int page = 0;
    int leader_see = 2;  ///< 1 for goods that only leaders of guilds see
};
/// That of the edition. Purchases name its rows.
const ConfigTable<DiamondShopRow>& diamondShop();
/// The rows of a page, in the order of the table.
std::vector<int> getDataByPage(int page, bool isGuildLeader);

/// Goods that may come up in the daily shop.
struct DailyShopRow {
    std::string item;  ///< its id
    int num = 1;
    std::vector<Amounts<double>> type_price;  ///< one for each way of paying
    double count1 = 1;                        ///< the share of the full price that the first way takes
    double count2 = 1;                        ///< … and the second
    int type = 0;                             ///< the pool they are drawn from
    int section_id = 0;
    int limit_num = 1;  ///< purchases of one offer
};
extern const ConfigTable<DailyShopRow> dailyShop;

/// Refreshes between two changes of the goods.
int dailyShopRefreshes();
/// What a thing costs of the shop's own coins when it is paid in part with them.
double dailyShopCoins(int id);
