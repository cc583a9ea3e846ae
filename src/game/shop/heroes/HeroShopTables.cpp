/*
 * Reads the hero shop's goods and its refresh rules, where the way of payment decides which rule
 * is looked up.
 */
#include "game/shop/heroes/HeroShopTables.h"

template <>
Fields<HeroShopRow> fieldsOf() {
    return {{"item", &HeroShopRow::item, required}, {"num", &HeroShopRow::num},
            {"price", &HeroShopRow::price},         {"res_type", &HeroShopRow::res_type},
            {"type", &HeroShopRow::type},           {"section_id", &HeroShopRow::section_id},
            {"limit_num", &HeroShopRow::limit_num}};
}
const ConfigTable<HeroShopRow> heroShop{"hero_store_item"};
// Kept as `Data` because the rules differ in shape: an item id is text, the prices are indexed by
// number, and the limit is a single number.
static const ConfigTable<Data> rules{"hero_store_rule"};

namespace hero_store_rule {

std::string itemOf(Payment payment) {
    const bool isFirst = payment == Payment::First;
    return rules[isFirst ? "store__refresh__first_item" : "store__refresh__second_item"].text();
}
double priceOf(Payment payment, int number) {
    const bool isFirst = payment == Payment::First;
    // The refresh number is the index itself, with nothing subtracted: the third refresh reads
    // entry 3.
    return rules[isFirst ? "store_refresh_first_num" : "store_refresh_second_num"][number].number();
}
int refreshLimit() { return int(rules["store_refresh_limit"].whole()); }

}  // namespace hero_store_rule
