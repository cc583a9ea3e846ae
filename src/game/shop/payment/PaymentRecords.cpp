/*
 * Joins what the server says is for sale with the rows of the package table. readChargeOffers()
 * gives full offers and also accepts a package without a row if the server describes it;
 * readPaymentOffers() gives keys only, so a normal package needs a row there. Both turn the
 * remaining time that the server sends into a moment on its clock.
 */
#include "game/shop/payment/PaymentRecords.h"

#include "base/Log.h"
#include "core/ServerClock.h"

#include <algorithm>
#include <utility>

namespace {

/// What the server tells of a package besides the fields of its row.
struct ToldOffer {
    int count = 0;
    std::optional<double> last_time;
    std::optional<int> usual_giving_diamond, activity_giving_diamond;
    std::optional<double> cost_performance;
};

/// What the row leaves open is the server's.
template <class Value>
void complete(std::optional<Value>& field, const std::optional<Value>& told) {
    // The row wins: with 50 in the row and 80 from the server the field stays 50, and only an
    // unset field becomes 80.
    if (!field) field = told;
}

void reportUnknown(const std::string& key) { log::warn("the server sells a package without a row: ", key); }

/// A package without a row is sold when the server describes it.
std::optional<ChargeOffer> readOffer(const std::string& key, const Data& data) {
    const std::string place = "the package " + key;
    const PaymentRow* row = getPaymentConfig().find(key);
    // A price in the data is the sign that the server describes the package itself.
    if (!row && !data.has("price")) return reportUnknown(key), std::nullopt;
    // The row is copied, so completing the package below leaves the table unchanged.
    auto package = row ? std::optional(*row) : readRecord<PaymentRow>(data, place);
    const auto told = readRecord<ToldOffer>(data, place);
    // Unreadable data costs only this package; readOffers() goes on with the next.
    if (!package || !told) return {};
    complete(package->usual_giving_diamond, told->usual_giving_diamond);
    complete(package->activity_giving_diamond, told->activity_giving_diamond);
    complete(package->cost_performance, told->cost_performance);
    ChargeOffer offer{.key = key, .package = std::move(*package), .count = told->count};
    // With the clock at 1000 and a last_time of 600, the offer ends at 1600.
    if (told->last_time) offer.end_time = getServerTime() + *told->last_time;
    return offer;
}

std::vector<ChargeOffer> readOffers(const Data& data) {
    std::vector<ChargeOffer> offers;
    for (const auto& [key, told] : data.entries())
        if (auto offer = readOffer(key, told)) offers.push_back(std::move(*offer));
    return offers;
}

// A key that isn't a number counts as 0 and so sorts before the positive ones.
double numberOf(const std::string& key) { return text::toNumber(key).value_or(0); }

}  // namespace

template <>
Fields<ToldOffer> fieldsOf() {
    return {{"count", &ToldOffer::count},
            {"last_time", &ToldOffer::last_time},
            {"usual_giving_diamond", &ToldOffer::usual_giving_diamond},
            {"activity_giving_diamond", &ToldOffer::activity_giving_diamond},
            {"cost_performance", &ToldOffer::cost_performance}};
}

ChargeOffers readChargeOffers(const Data& info) {
    ChargeOffers offers{readOffers(info["normal"]), readOffers(info["special"])};
    // Compares the keys as texts, so "10" comes before "9".
    std::ranges::sort(offers.normal, {}, &ChargeOffer::key);
    std::ranges::sort(offers.special, {}, [](const ChargeOffer& offer) {
        const bool isMonthCard = offer.key == "1001" || offer.key == "1002";
        // false sorts before true: "1001" gives (false, 1001) and precedes "7" with (true, 7).
        return std::pair(!isMonthCard, numberOf(offer.key));
    });
    return offers;
}

PaymentOffers readPaymentOffers(const Data& info) {
    PaymentOffers offers{.end_time = getServerTime() + info["last_time"].number()};
    for (const Data& offer : info["activity"].values()) offers.activity.push_back(offer["id"].text());
    for (const auto& [key, told] : info["normal"].entries()) {
        if (getPaymentConfig().find(key))
            offers.normal.push_back(key);
        else
            reportUnknown(key);
    }
    std::ranges::sort(offers.normal, {}, numberOf);
    return offers;
}
