#pragma once

#include "base/Words.h"
#include "game/shop/payment/PaymentRecords.h"

struct REMOVE_PAYMENT_VIEW {};
/// The server has told what is for sale now.
struct REFRESH_PAYMENT_VIEW {
    PaymentOffers offers;
};

/// All that a package holds.
struct SHOW_PAYMENT_DETAIL_VIEW {
    std::string id;
    double end_time = 0;  ///< see `PaymentOffers`
};
struct REMOVE_PAYMENT_DETAIL_VIEW {};

/// Explains an item in a tips window, with the ways to get it as text keys.
struct VipItemTips {
    std::string item_id;
    Words desc;
    std::vector<std::string> way;
};
