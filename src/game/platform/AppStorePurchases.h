#pragma once

#include "base/Data.h"
#include "base/Scope.h"
#include "game/platform/PurchaseInbox.h"

#include <string>

/// What was bought in Apple's store reaches the player. A purchase that the game server refuses four times
/// stays on the device, until the phone brings it again.
class AppStorePurchases {
public:
    /// With the fields `receipt`, `identifier` and `itemId`, the key of the row.
    void deliver(const Data& record);
    /// One of those on the device; they take turns.
    void deliverKept();
    /// Of one product, in the player's own currency.
    void takePrice(const Data& product) const;

private:
    void send(const Data& record, const PurchaseInbox::Claim& claim, int failures);

    PurchaseInbox inbox_;
    Scope scope_;
};
