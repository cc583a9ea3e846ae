#pragma once

#include "base/Scoped.h"

struct PaymentRanking;

/// The ranking by diamonds bought.
class PaymentRanks {
public:
    /// From the first super-VIP level on.
    bool bolCanOpenPaymentRank() const;
    void requestPaymentRankView(Scoped<const PaymentRanking&> arrived) const;

private:
    Scope scope_;
};
