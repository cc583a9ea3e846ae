/*
 * Reads the three config tables of the soul-stone store: what a slot may hold, how many stones
 * each purchase gives, and what each reset costs.
 */
#include "game/shop/soulstones/SoulStoneTables.h"

namespace {

struct ResetRow {
    double consume_diamond = 0;
};

}  // namespace

template <>
Fields<StoneStoreItemRow> fieldsOf() {
    return {{"item", &StoneStoreItemRow::item, required}, {"quality", &StoneStoreItemRow::quality}};
}
template <>
Fields<ResetRow> fieldsOf() {
    return {{"consume_diamond", &ResetRow::consume_diamond, required}};
}

const ConfigTable<StoneStoreItemRow> stoneStoreItems{"f_stonestore_item"};
/// The other fields are prices, which the server tells.
static const ConfigTable<Data> purchases{"f_stonestore_general"};
static const ConfigTable<std::map<std::string, ResetRow>> resets{"f_stonestore_reset"};

int f_stonestore_general::getBuyNum(int purchase) { return int(purchases[purchase]["item_num"].whole()); }
// Each row stands for one purchase, so the number of rows is the limit.
int f_stonestore_general::getMaxTimes() { return int(purchases.size()); }

std::optional<double> soulStoneResetPrice(int reset) {
    const auto& prices = resets["reset"];
    // The resets are keyed by their number as text, hence to_string. With keys "1" to "3", reset 4
    // finds nothing and has no price.
    const auto price = prices.find(std::to_string(reset));
    return price == prices.end() ? std::nullopt : std::optional(price->second.consume_diamond);
}
