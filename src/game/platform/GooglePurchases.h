#pragma once

#include "base/Scope.h"
#include "game/platform/PurchaseInbox.h"
#include "game/platform/PurchaseSteps.h"
#include "game/shop/PaymentTable.h"

#include <string>

/// What was bought in Google's store or at a partner reaches the player: the game server looks at the proof
/// and grants the goods. A refused purchase stays at the store, which reports it again.
class GooglePurchases {
public:
    struct Edition {
        const ConfigTable<PaymentRow>* products = &payments;
        PurchaseSteps steps;
        bool tellsAmount = false;  ///< in dollars, to the server
        bool takesPrices = false;  ///< from the store
    };
    explicit GooglePurchases(const Edition& edition) : edition_(edition) {}

    void deliver(const std::string& purchaseJson) { deliver(purchaseJson, edition_.steps); }
    /// One of an earlier day: no pop-up, and no feature waits for it.
    void deliverUnhandled(const std::string& purchaseJson);
    /// In the player's own currency.
    void takePrices(const std::string& json) const;

private:
    void deliver(const std::string& purchaseJson, const PurchaseSteps& steps);
    GrantedPurchase granted(const std::string& product, const Data& info) const;

    const Edition& edition_;
    PurchaseInbox inbox_;
    Scope scope_;
};
