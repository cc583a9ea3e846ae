#pragma once

#include "core/tables/ConfigTable.h"
#include "core/tables/Cost.h"

#include <functional>
#include <optional>
#include <string>
#include <vector>

/// What is sold for real money: diamond packages, month cards, chests and other offers.
struct PaymentRow {
    std::string Android_id;  ///< the product in Google's store
    std::string ios_id;      ///< the same in Apple's
    double ios_price = 0;    ///< the price step there

    double price = 0;                 ///< before the store has told its own; see `shownPrice`
    std::optional<double> pricecopy;  ///< reported with the receipt
    std::optional<double> original_price;
    std::string currency_type;

    int diamond = 0;
    std::optional<int> usual_giving_diamond;     ///< on top
    std::optional<int> activity_giving_diamond;  ///< instead, for the first few purchases
    int buy_activity_num = 0;                    ///< so many
    std::map<std::string, int> item;
    std::vector<std::string> reward_sort, reward_show;

    std::string name;  ///< of the package, "nil" for those without
    std::string type;  ///< "payment", "flash", "random", "month", "hero", "union", "daily"
    double duration_time = 0, again_trigger_time = 0;  ///< seconds
    int need_lord_lv = 0, need_not_paid_day = 0;
    int need_svip_lv_min = 0, need_svip_lv_max = 0;
    int item_diamond_value = 0;
    std::optional<double> cost_performance;  ///< what it holds is worth so many times its price
    std::string background_key, desc_key1, desc_key2, desc_key3;
    bool limit = false;  ///< can be bought only once
    int star = 0, sort = 0;

    // --- From the store, in the player's currency
    std::string storePrice;  ///< with the sign of the currency
    std::string storeOriginalPrice;
    double PriceAmountMicros = 0;  ///< the price as a number

    /// The price before the discount follows, in whole numbers, and only once.
    void takeStorePrice(const std::string& shown, double amount, const std::string& currency);

    std::string shownPrice() const;
    std::string shownOriginalPrice() const;

    bool isMonthCard() const { return type == "month"; }
    /// The diamonds on top for a player who has bought it `count` times.
    int bonusAfter(int count) const;
    /// The items with their counts, in the order in which they are shown.
    Amounts<double> rewards() const;
};
extern const ConfigTable<PaymentRow> payments, partnerPayments, russianPayments;

/// What the screens of this edition sell.
const ConfigTable<PaymentRow>& getPaymentConfig();
/// The first row that sells this product of Google's store.
const PaymentRow* findByAndroidId(const ConfigTable<PaymentRow>& table, const std::string& id);
/// Lays what a store has told of a product over every row that has this id there.
void reprice(const ConfigTable<PaymentRow>& table, std::string PaymentRow::*store, const std::string& id,
             const std::function<void(PaymentRow&)>& change);
/// In dollars; 0 for products that nobody knows.
double getPriceByAndroidId(const std::string& id);
double getPriceByItemId(const std::string& key);
