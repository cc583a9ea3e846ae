#pragma once

#include "base/Signal.h"
#include "core/player/User.h"
#include "game/shop/payment/PaymentRecords.h"
#include "ui/scenes/MgrBase.h"

/// The sale of diamonds and packages for real money: what the top-up window offers, and the way to the store
/// for every feature that sells a package.
class ChargeMgr : public MgrBase {
public:
    void onLogin(const LoginData& login, Done done) override;

    /// Asks the server for the offers; `changed` tells that they are there. A refusal changes nothing.
    void getViewData();
    const std::vector<ChargeOffer>& getNormal() const { return offers_.normal; }
    /// Without those whose time is over.
    std::vector<ChargeOffer> getSpecial() const;
    Signal<> changed;

    /// Starts the purchase of a package, which is named by its product in Google's store on every device.
    void buyItem(const std::string& productId, double diamonds) const;

    /// 1 when the player has taken the gift for his first purchase.
    int getFstPayState() const;

private:
    void notePayment();
    void refreshView();

    ChargeOffers offers_;
};

inline constexpr Module<ChargeMgr> gChargeMgr;
