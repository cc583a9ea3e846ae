#pragma once

#include "game/shop/PaymentTable.h"

#include <optional>
#include <string>
#include <vector>

/// A package as the top-up window offers it: its row, and what the server tells of it.
struct ChargeOffer {
    std::string key;  ///< of the row
    PaymentRow package;
    int count = 0;                   ///< purchases in the present period
    std::optional<double> end_time;  ///< on the server's clock; unset for an offer that stays

    int bonus() const { return package.bonusAfter(count); }
    int diamonds() const { return package.diamond + bonus(); }
};

/// What the top-up window sells.
struct ChargeOffers {
    std::vector<ChargeOffer> normal;   ///< diamond packages, by their keys as texts
    std::vector<ChargeOffer> special;  ///< the month cards, then the others by number
};
ChargeOffers readChargeOffers(const Data& info);

/// What the payment screen sells, as keys of the package table.
struct PaymentOffers {
    std::vector<std::string> activity;  ///< in the order of the screen
    std::vector<std::string> normal;    ///< diamond packages, by number
    double end_time = 0;                ///< of all that are sold for a while only, on the server's clock
};
PaymentOffers readPaymentOffers(const Data& info);
