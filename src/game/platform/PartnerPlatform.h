#pragma once

#include "engine/nodes/Node.h"
#include "game/platform/GooglePurchases.h"
#include "game/platform/Platform.h"

#include <optional>

/// The SDK of a partner signs the player in, sells the packages and wants to know how the player gets on. The
/// two partners differ in what their rows say.
class PartnerPlatform : public Platform {
public:
    struct Partner {
        const char* object;       ///< the class of the app that speaks to the SDK
        const char* paymentPath;  ///< where the partner tells our payment server of a purchase
        bool pricesInHundredths = false;
        bool asksGameServer = false;  ///< about the token that the SDK gives for the player
    };
    explicit PartnerPlatform(const Partner& partner);

    void pay(const std::string& productId, const std::string& amountText, const std::string& rowKey) override;
    void invateFriend(int callback, Data options) override;
    void commitInfoToSDK(const std::string& kind, const Data& params) override;
    void setUidPasko(const std::string& uid) override;
    bool exitGameBySDK() override;

protected:
    bool signIn(LoginType type, const Scope& owner, const SignedIn& signedIn) override;

private:
    /// Without an id the sign-in has failed.
    static bool checkAccount(const Data& account);
    void takeAccount(const Data& account);
    void logInWithToken(const Data& account);
    std::string priceOf(const PaymentRow& row) const;
    void takeExitAnswer(const std::string& code);

    const Partner& partner_;
    GooglePurchases purchases_;
    std::optional<double> lastLoginTime_;
    Weak<Node> exitQuestion_;
};
