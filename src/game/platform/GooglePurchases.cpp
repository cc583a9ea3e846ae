/*
 * Passes the store's purchase text unchanged to the game server and carries out the steps when the
 * reply grants it. Fresh and left-over purchases meet in one private deliver and differ just in
 * their steps. The whole text is the key in the inbox, so taking and marking a purchase must use
 * the same one. Prices take a separate path, from the inventory answer into the edition's product
 * table.
 */
#include "game/platform/GooglePurchases.h"

#include "base/Json.h"
#include "base/Log.h"
#include "net/http/GrantedRequest.h"

#include <algorithm>
#include <optional>

namespace {

struct DeliverPurchase {
    static constexpr auto action = "MobileAction.androidExcPurchase";
    std::string purchaseJson;
    std::optional<double> amount;

    Data fields() const {
        Data fields = Data::map({{"purchaseJson", purchaseJson}});
        // Without an amount the field is left out, not sent as 0.
        if (amount) fields.set("usd_amount", *amount);
        return fields;
    }
    using Answer = Data;
};

// A PriceAmountMicros of 4990000 becomes 4.99.
constexpr double millionths = 1e6;

bool isPriced(const Data& product) {
    return !product["Sku"].text().empty() && !product["Price"].text().empty() &&
           product["PriceAmountMicros"].asNumber();
}

void takePrice(PaymentRow& row, const Data& product) {
    row.takeStorePrice(product["Price"].text(), product["PriceAmountMicros"].number() / millionths,
                       product["PriceCurrencyCode"].text());
}

}  // namespace

void GooglePurchases::deliverUnhandled(const std::string& purchaseJson) {
    // This is a copy, because the edition's steps serve later purchases too. Replacing in place
    // keeps the order; googlePlay has no ShowReward, so its nine steps just lose TellFeatures.
    PurchaseSteps steps = edition_.steps;
    std::replace(steps.begin(), steps.end(), PurchaseStep::ShowReward, PurchaseStep::FlyItems);
    std::erase(steps, PurchaseStep::TellFeatures);
    deliver(purchaseJson, steps);
}

void GooglePurchases::deliver(const std::string& purchaseJson, const PurchaseSteps& steps) {
    const JsonResult told = readJson(purchaseJson);
    if (!told) return log::warn("the phone has told of a purchase that can't be read");
    const std::string product = told.data["data"]["productId"].text();
    // A missing product doesn't stop the delivery, as the server gets the full text anyway.
    if (product.empty()) log::warn("the phone has told of a purchase without its product");
    DeliverPurchase purchase{purchaseJson, {}};
    if (edition_.tellsAmount) purchase.amount = getPriceByAndroidId(product);
    inbox_.take(purchaseJson, [=, this](const PurchaseInbox::Claim& claim) {
        gNetwork->request(scope_, purchase,
                          [this, product, steps, claim](const Reply<DeliverPurchase>& reply) {
                              // After a refusal the purchase isn't marked as granted and no step
                              // runs.
                              if (!isGranted(reply)) return;
                              inbox_.setGranted(reply.asked.purchaseJson);
                              carryOut(steps, granted(product, reply.answer));
                          });
    });
}

GrantedPurchase GooglePurchases::granted(const std::string& product, const Data& info) const {
    // An unknown product still gives a result, with the info alone. For a known one the store's
    // price text goes before the table's own price.
    const PaymentRow* row = findByAndroidId(*edition_.products, product);
    if (!row) return {.info = info};
    return {.info = info,
            .product = product,
            .price = row->storePrice.empty() ? text::of(row->price) : row->storePrice,
            .currency = row->currency_type};
}

void GooglePurchases::takePrices(const std::string& json) const {
    const JsonResult answer = readJson(json);
    if (!answer) return log::warn("M_HandleQueryInventory decode error!");
    if (!edition_.takesPrices) return;
    for (const Data& product : answer.data["sku_data"].values()) {
        // An incomplete product is logged and skipped, and the others still get their prices.
        if (isPriced(product))
            reprice(*edition_.products, &PaymentRow::Android_id, product["Sku"].text(),
                    [&](PaymentRow& row) { takePrice(row, product); });
        else
            log::warn("the store has told of a product without its id or price");
    }
}
