/*
 * Brings App Store purchases to the game server and carries out the purchase steps once one is
 * granted. A record goes from deliver through the inbox, which gives a claim, to send, which
 * repeats a refused request. When the tries are used up, the record is written to the device's
 * store under its identifier, and deliverKept later puts it on the same path again. Apart from
 * this, takePrice writes the store's prices into the payment table.
 */
#include "game/platform/AppStorePurchases.h"

#include "base/Json.h"
#include "base/Log.h"
#include "core/language/LangManager.h"
#include "engine/Engine.h"
#include "engine/device/LocalStore.h"
#include "game/platform/PurchaseSteps.h"
#include "game/shop/PaymentTable.h"
#include "net/http/GameNetwork.h"
#include "ui/prompts/Prompts.h"

#include <cmath>

namespace {

constexpr const char* keptPurchases = "IOSSUCCESSORDER";
// Failures count from 0, so requests go out with 0, 1, 2 and 3 behind them: four in all before the
// record is kept.
constexpr int mostFailures = 3;

const PurchaseSteps steps{PurchaseStep::Consume,     PurchaseStep::TakeTotals,     PurchaseStep::Report,
                          PurchaseStep::TakeVip,     PurchaseStep::RefreshScreens, PurchaseStep::TellFeatures,
                          PurchaseStep::AskForOffers};

std::string identifierOf(const Data& record) { return record["identifier"].text(); }

/// The key of the row, which the phone may give as a text or with decimals.
long long rowOf(const Data& record) { return std::llround(record["itemId"].number()); }

struct DeliverReceipt {
    static constexpr auto action = "MobileAction.ipadExcPurchase";
    Data record;

    Data fields() const {
        // The proof travels as JSON text inside the info field. The row's key is rounded first, so
        // an itemId of 12.0 looks up the price under "12".
        const Data proof = Data::map(
            {{"receipt", record["receipt"]}, {"itemId", rowOf(record)}, {"productId", record["identifier"]}});
        return Data::map(
            {{"info", writeJson(proof)}, {"usd_amount", getPriceByItemId(text::of(rowOf(record)))}});
    }
    using Answer = Data;
};

/// What can't be read makes room: it must not keep the next purchase from being kept.
Data readKept() {
    const Data kept = readJson(engine().machine().store.text(keptPurchases).value_or("")).data;
    return kept.isContainer() && kept.size() ? kept : Data::map();
}

/// Nothing is left of an empty map.
void writeKept(const Data& purchases) {
    engine().machine().store.set(keptPurchases, purchases.size() ? writeJson(purchases) : "");
}

void forget(const Data& record) {
    Data kept = readKept();
    // A purchase that was granted without having been kept ends here, with no write to the device.
    if (!kept.has(identifierOf(record))) return;
    kept.set(identifierOf(record), {});
    writeKept(kept);
}

/// Behind all others, so that one which the server will never take holds up no other.
void keep(const Data& record) {
    // The map is built anew so that the record comes last even if it was kept before: with A, B
    // and C kept, a new failure of A gives B, C, A.
    Data kept = Data::map();
    for (const auto& [identifier, other] : readKept().entries())
        if (identifier != identifierOf(record)) kept.set(identifier, other);
    kept.set(identifierOf(record), record);
    writeKept(kept);
}

GrantedPurchase granted(const Data& record, const Data& info) {
    GrantedPurchase purchase{.info = info, .identifier = identifierOf(record)};
    const std::string key = text::of(rowOf(record));
    // If no row has this key, the product, price and currency stay at their defaults, and the
    // steps still get the info and the identifier.
    if (const PaymentRow* row = payments.find(key)) {
        purchase.product = key;
        purchase.price = text::of(row->PriceAmountMicros);
        purchase.currency = row->currency_type;
    }
    return purchase;
}

}  // namespace

void AppStorePurchases::deliver(const Data& record) {
    if (identifierOf(record).empty()) return log::warn("the phone has told of a purchase without its id");
    inbox_.take(identifierOf(record),
                [this, record](const PurchaseInbox::Claim& claim) { send(record, claim, 0); });
}

void AppStorePurchases::send(const Data& record, const PurchaseInbox::Claim& claim, int failures) {
    // The callback holds copies of the record and the claim, so both outlast this call and go on
    // into the next try.
    gNetwork->request(scope_, DeliverReceipt{record}, [=, this](const Reply<DeliverReceipt>& reply) {
        if (reply) {
            // The purchase is marked and its kept copy removed before the steps run, so trouble in
            // a step leaves no copy to be sent again.
            inbox_.setGranted(identifierOf(record));
            forget(record);
            return carryOut(steps, granted(record, reply.answer));
        }
        showMsg(Words::key(reply.msg));
        if (failures < mostFailures) return send(record, claim, failures + 1);
        showMsg(Finished{_T("flag_error").text + " e"});
        keep(record);
    });
}

void AppStorePurchases::deliverKept() {
    // One call starts at most one record, the first that isn't under way. If it is refused again,
    // keep puts it last, and a later call begins with another.
    for (const Data& record : readKept().values())
        if (!inbox_.isUnderWay(identifierOf(record))) return deliver(record);
}

void AppStorePurchases::takePrice(const Data& product) const {
    const std::string id = product["ios_id"].text();
    const auto price = product["price"].asNumber();
    if (id.empty() || !price) return log::warn("the store has told of a product without its id or price");
    const std::string currency = product["currencyCode"].text();
    const std::string sign = product["currencySymbol"].text();
    // Without a symbol the currency code takes its place in the shown price; the code is also
    // handed over by itself in both cases.
    reprice(payments, &PaymentRow::ios_id, id, [&](PaymentRow& row) {
        row.takeStorePrice(text::of(sign.empty() ? currency : sign, *price), *price, currency);
    });
}
