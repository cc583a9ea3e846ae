#include "game/platform/AppStorePurchases.h"

#include "base/Json.h"
#include "engine/Engine.h"
#include "engine/LocalStore.h"
#include "game/core/Prompts.h"
#include "game/net/GameNetwork.h"
#include "game/platform/PurchaseSteps.h"
#include "game/shop/PaymentTable.h"
#include "game/ui/LangManager.h"

#include <cmath>
#include <vector>

namespace {

constexpr const char* keptPurchases = "IOSSUCCESSORDER";
constexpr int mostFailures = 3;

const PurchaseSteps steps{PurchaseStep::Consume,       PurchaseStep::TakeTotals,     PurchaseStep::Report,
                          PurchaseStep::TakeVip,       PurchaseStep::RefreshScreens, PurchaseStep::TellFeatures,
                          PurchaseStep::AskForOffers};

struct DeliverReceipt {
    static constexpr auto action = "MobileAction.ipadExcPurchase";
    Data record;

    Data fields() const {
        const Data proof = Data::map({{"receipt", record["receipt"]},
                                      {"itemId", std::llround(record["itemId"].number())},
                                      {"productId", record["identifier"]}});
        return Data::map({{"info", writeJson(proof)}, {"usd_amount", getPriceByItemId(record["itemId"].text())}});
    }
    using Answer = Data;
};

Data readKept() {
    const std::string json = engine().machine().store.text(keptPurchases).value_or("");
    return json.empty() ? Data::map() : readJson(json).data;
}

/// Nothing is left of an empty map.
void writeKept(const Data& purchases) {
    engine().machine().store.set(keptPurchases, purchases.size() ? writeJson(purchases) : "");
}

void keep(const Data& record) {
    Data kept = readKept();
    kept.set(record["identifier"].text(), record);
    writeKept(kept);
}

void forget(const std::string& identifier) {
    Data kept = readKept();
    if (!kept.has(identifier)) return;
    kept.set(identifier, {});
    writeKept(kept);
}

GrantedPurchase granted(const Data& record, const Data& info) {
    GrantedPurchase purchase{.info = info, .identifier = record["identifier"].text()};
    if (const PaymentRow* row = getPaymentConfig().find(record["itemId"].text())) {
        purchase.product = record["itemId"].text();
        purchase.price = text::of(row->PriceAmountMicros);
        purchase.currency = row->currency_type;
    }
    return purchase;
}

}  // namespace

void AppStorePurchases::send(const Data& record, int failures) {
    gNetwork->request(scope_, DeliverReceipt{record},
                      [this, record, failures](const Reply<DeliverReceipt>& reply) {
                          if (!reply) {
                              showMsg(Words::key(reply.msg));
                              return retry(record, failures);
                          }
                          carryOut(steps, granted(record, reply.answer));
                          forget(record["identifier"].text());
                      });
}

void AppStorePurchases::retry(const Data& record, int failures) {
    if (failures < mostFailures) return send(record, failures + 1);
    showMsg(Finished{_T("flag_error").text + " e"});
    keep(record);
}

void AppStorePurchases::deliverKept() {
    const auto kept = readKept().values();
    if (!kept.empty()) deliver(kept.front());
}

void AppStorePurchases::takePrice(const Data& product) const {
    if (!product) return;
    const std::string currency = product["currencyCode"].text();
    const std::string sign = product["currencySymbol"].text();
    std::vector<std::pair<std::string, PaymentRow>> priced;
    for (const auto& [key, row] : getPaymentConfig()) {
        if (row.ios_id.empty() || row.ios_id != product["ios_id"].text()) continue;
        priced.emplace_back(key, row);
        PaymentRow& now = priced.back().second;
        now.PriceAmountMicros = product["price"].number();
        now.storePrice = (sign.empty() ? currency : sign) + product["price"].text();
        now.currency_type = currency;
    }
    for (auto& [key, row] : priced) getPaymentConfig().overlay(key, std::move(row));
}
