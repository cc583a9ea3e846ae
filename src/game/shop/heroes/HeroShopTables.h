#pragma once

#include "core/tables/ConfigTable.h"

#include <string>

/// What the hero shop may offer.
struct HeroShopRow {
    std::string item;  ///< its id
    int num = 1;
    double price = 0;
    std::string res_type = "SF";
    int type = 0;        ///< 2: a hero's soul stone
    int section_id = 1;  ///< only the server reads this and the next
    int limit_num = 1;

    bool isSoulStone() const { return type == 2; }
    /// Diamonds, or else the shop's own coins, whatever the table names.
    std::string currency() const { return res_type == "D" ? res_type : "SF"; }
};
extern const ConfigTable<HeroShopRow> heroShop;

namespace hero_store_rule {

/// One after another, the ways to pay a refresh; the player may count as many refreshes of each.
enum class Payment { First, Second };
/// The item that pays.
std::string itemOf(Payment payment);
/// How many of them the refresh of this number takes, from 1.
double priceOf(Payment payment, int number);
/// Refreshes between two times at which the goods change, however they are paid.
int refreshLimit();

}  // namespace hero_store_rule
