#include "game/platform/GooglePurchases.h"

#include "base/Json.h"
#include "base/Log.h"
#include "game/core/Prompts.h"
#include "game/net/GameNetwork.h"

#include <algorithm>
#include <cmath>
#include <optional>

namespace {

struct DeliverPurchase {
    static constexpr auto action = "MobileAction.androidExcPurchase";
    std::string purchaseJson;
    std::optional<double> amount;

    Data fields() const {
        Data fields = Data::map({{"purchaseJson", purchaseJson}});
        if (amount) fields.set("usd_amount", *amount);
        return fields;
    }
    using Answer = Data;
};

constexpr double millionths = 1e6;

/// The price before the discount follows the store's price, in whole numbers, and only once.
PaymentRow withPrice(PaymentRow row, const Data& product) {
    const double price = product["PriceAmountMicros"].number() / millionths;
    if (row.original_price && row.storePrice.empty() && row.price > 0)
        row.storeOriginalPrice = text::of(std::ceil(price * (*row.original_price / row.price)));
    row.storePrice = product["Price"].text();
    row.currency_type = product["PriceCurrencyCode"].text();
    row.PriceAmountMicros = price;
    return row;
}

}  // namespace

void GooglePurchases::deliverUnhandled(const std::string& purchaseJson) {
    PurchaseSteps steps = edition_.steps;
    std::erase(steps, PurchaseStep::ShowReward);
    std::erase(steps, PurchaseStep::TellFeatures);
    deliver(purchaseJson, steps);
}

void GooglePurchases::deliver(const std::string& purchaseJson, const PurchaseSteps& steps) {
    const JsonResult told = readJson(purchaseJson);
    if (!told) return log::warn("the phone has told of a purchase that can't be read");
    const std::string product = told.data["data"]["productId"].text();
    DeliverPurchase purchase{purchaseJson, {}};
    if (edition_.tellsAmount) purchase.amount = getPriceByAndroidId(product);
    gNetwork->request(scope_, purchase, [this, product, steps](const Reply<DeliverPurchase>& reply) {
        if (reply)
            carryOut(steps, granted(product, reply.answer));
        else
            showMsg(Words::key(reply.msg));
    });
}

GrantedPurchase GooglePurchases::granted(const std::string& product, const Data& info) const {
    GrantedPurchase purchase{.info = info};
    for (const auto& [key, row] : *edition_.products) {
        if (product.empty() || row.Android_id != product) continue;
        purchase.product = product;
        purchase.price = row.shownPrice();
        purchase.currency = row.currency_type;
        break;
    }
    return purchase;
}

void GooglePurchases::takePrices(const std::string& json) const {
    if (!edition_.takesPrices) return;
    const JsonResult answer = readJson(json);
    if (!answer) return log::info("M_HandleQueryInventory decode error!");
    std::vector<std::pair<std::string, PaymentRow>> priced;
    for (const Data& product : answer.data["sku_data"].values()) {
        if (product["Price"].text().empty()) continue;
        for (const auto& [key, row] : *edition_.products)
            if (!row.Android_id.empty() && row.Android_id == product["Sku"].text())
                priced.emplace_back(key, withPrice(row, product));
    }
    for (auto& [key, row] : priced) edition_.products->overlay(key, std::move(row));
}
