#pragma once

#include "base/Data.h"

#include <string>
#include <vector>

/// What follows when the game server has granted a purchase. Editions differ in which steps they take, and in
/// the order.
enum class PurchaseStep {
    Consume,  ///< the store reports it no more
    Report,   ///< to the statistics
    CountSuccess,
    Count,       ///< the items; the money of an answer is counted anyway
    TakeTotals,  ///< the same for answers that bring totals
    TakeVip,
    ShowReward,  ///< in the pop-up, behind those that wait already
    FlyItems,    ///< to the bag, without a pop-up
    RefreshScreens,
    TellFeatures,
    AskForOffers,  ///< they may have changed with the purchase
};
using PurchaseSteps = std::vector<PurchaseStep>;
/// Those of most Android editions.
PurchaseSteps usualPurchaseSteps();

struct GrantedPurchase {
    Data info;               ///< the server's answer
    std::string identifier;  ///< of the purchase, where the store has one

    // --- For the statistics; no product when the table doesn't know it
    std::string product;
    std::string price, currency;
};
void carryOut(const PurchaseSteps& steps, const GrantedPurchase& purchase);
