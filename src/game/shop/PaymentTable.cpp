/*
 * Describes the goods sold for real money and works out the prices and bonuses shown for them.
 * Three tables share one row type, and getPaymentConfig chooses between the partners' and the
 * general one. A row shows its table price until takeStorePrice has given it the store's; reprice
 * lays such changed copies over the table.
 */
#include "game/shop/PaymentTable.h"
#include "core/Channel.h"

#include <cmath>

template <>
Fields<PaymentRow> fieldsOf() {
    return {
        {"Android_id", &PaymentRow::Android_id},
        {"ios_id", &PaymentRow::ios_id},
        {"ios_price", &PaymentRow::ios_price},
        {"price", &PaymentRow::price, required},
        {"pricecopy", &PaymentRow::pricecopy},
        {"original_price", &PaymentRow::original_price},
        {"currency_type", &PaymentRow::currency_type},
        {"diamond", &PaymentRow::diamond},
        {"usual_giving_diamond", &PaymentRow::usual_giving_diamond},
        {"activity_giving_diamond", &PaymentRow::activity_giving_diamond},
        {"buy_activity_num", &PaymentRow::buy_activity_num},
        {"item", &PaymentRow::item},
        {"reward_sort", &PaymentRow::reward_sort},
        {"reward_show", &PaymentRow::reward_show},
        {"name", &PaymentRow::name},
        {"type", &PaymentRow::type},
        {"duration_time", &PaymentRow::duration_time},
        {"again_trigger_time", &PaymentRow::again_trigger_time},
        {"need_lord_lv", &PaymentRow::need_lord_lv},
        {"need_not_paid_day", &PaymentRow::need_not_paid_day},
        {"need_svip_lv_min", &PaymentRow::need_svip_lv_min},
        {"need_svip_lv_max", &PaymentRow::need_svip_lv_max},
        {"item_diamond_value", &PaymentRow::item_diamond_value},
        {"cost_performance", &PaymentRow::cost_performance},
        {"background_key", &PaymentRow::background_key},
        {"desc_key1", &PaymentRow::desc_key1},
        {"desc_key2", &PaymentRow::desc_key2},
        {"desc_key3", &PaymentRow::desc_key3},
        {"limit", &PaymentRow::limit},
        {"star", &PaymentRow::star},
        {"sort", &PaymentRow::sort},
    };
}
const ConfigTable<PaymentRow> payments{"payment_mb"};
const ConfigTable<PaymentRow> partnerPayments{"payment_mb_PA"};
const ConfigTable<PaymentRow> russianPayments{"payment_mb_RU"};

/// A whole number stays what it is, though the way to it has left a trace in its last digits.
static double roundedUp(double number) { return std::ceil(number - 1e-6); }

// The table's ratio carries over to the store's price: with price 5, original_price 10 and an
// amount of 4.49, the old price becomes 4.49 * 2 = 8.98, rounded up to 9. It is worked out only
// while storePrice is empty, so storePrice must be set after it. The test for price > 0 keeps the
// division from having a zero below it.
void PaymentRow::takeStorePrice(const std::string& shown, double amount, const std::string& currency) {
    if (original_price && storePrice.empty() && price > 0)
        storeOriginalPrice = text::of(roundedUp(amount * (*original_price / price)));
    storePrice = shown;
    currency_type = currency;
    PriceAmountMicros = amount;
}

/// The partners' table has its prices in yuan, the others in dollars.
static std::string withCurrency(double price) { return (isPartner() ? "¥" : "$") + text::of(price); }

std::string PaymentRow::shownPrice() const { return storePrice.empty() ? withCurrency(price) : storePrice; }

// The store's value goes first, then the table's; the text is empty when there is no earlier
// price.
std::string PaymentRow::shownOriginalPrice() const {
    if (!storeOriginalPrice.empty()) return storeOriginalPrice;
    return original_price ? withCurrency(*original_price) : "";
}

// With buy_activity_num = 3, counts 0, 1 and 2 get the activity bonus and 3 gets the usual one. A
// missing activity bonus falls back to the usual one, and a missing usual one to 0.
int PaymentRow::bonusAfter(int count) const {
    const int usual = usual_giving_diamond.value_or(0);
    return count < buy_activity_num ? activity_giving_diamond.value_or(usual) : usual;
}

// Follows reward_sort because the map is ordered by id. Ids without an item are skipped, and items
// that reward_sort doesn't name are left out.
Amounts<double> PaymentRow::rewards() const {
    Amounts<double> rewards;
    for (const std::string& id : reward_sort)
        if (const auto found = item.find(id); found != item.end()) rewards.emplace_back(id, found->second);
    return rewards;
}

const ConfigTable<PaymentRow>& getPaymentConfig() { return isPartner() ? partnerPayments : payments; }

// An empty id finds nothing, even though rows without an Android product have an empty id as well.
const PaymentRow* findByAndroidId(const ConfigTable<PaymentRow>& table, const std::string& id) {
    for (const auto& [key, row] : table)
        if (!id.empty() && row.Android_id == id) return &row;
    return nullptr;
}

void reprice(const ConfigTable<PaymentRow>& table, std::string PaymentRow::*store, const std::string& id,
             const std::function<void(PaymentRow&)>& change) {
    // The matching rows are copied first and laid over afterwards, so that the table isn't changed
    // while the loop walks through it. `store` says which id column to compare, such as
    // &PaymentRow::Android_id.
    std::vector<std::pair<std::string, PaymentRow>> rows;
    for (const auto& [key, row] : table)
        if (row.*store == id) rows.emplace_back(key, row);
    for (auto& [key, row] : rows) {
        change(row);
        table.overlay(key, std::move(row));
    }
}

// Gives pricecopy and not the price on show; 0 also stands for a row that has no pricecopy.
double getPriceByAndroidId(const std::string& id) {
    const PaymentRow* row = findByAndroidId(getPaymentConfig(), id);
    return row ? row->pricecopy.value_or(0) : 0;
}

// Takes the key of a row in the table, not the id of a product in a store.
double getPriceByItemId(const std::string& key) { return getPaymentConfig()[key].pricecopy.value_or(0); }
