#pragma once

#include "game/platform/GooglePurchases.h"
#include "game/platform/Platform.h"

/// Billing by Google and sign-in, sharing and invitations by other services. Editions differ in what their
/// row says.
class AndroidPlatform : public Platform {
public:
    struct NativeMethod {
        const char* object = nullptr;
        const char* method = nullptr;
    };
    struct SignIn {
        LoginType type;
        NativeMethod in;
        NativeMethod out;
    };
    enum class FastLogin { Silent, Nothing, AtOnce };

    struct Edition {
        std::vector<SignIn> signIns;
        bool lastIsForAll = false;     ///< any other type signs in the last way
        bool signInTakesText = false;  ///< an empty one, beside the callback
        FastLogin fastLogin = FastLogin::Nothing;
        bool takesAccounts = false;       ///< that the phone brings without being asked
        bool hearsOnlyPurchases = false;  ///< nothing of accounts, prices and purchases left over

        bool sells = false;
        bool checksProducts = false;  ///< after the login it names those that the store can't know
        GooglePurchases::Edition purchases;

        const char* shares = nullptr;  ///< the class that does it
        const char* sendsMessages = nullptr;
        const char* invites = nullptr;
        bool invitesWithLink = true;  ///< else with a title
    };

    explicit AndroidPlatform(const Edition& edition);

    void initSDK(const std::function<void()>& onReady) override;
    void fastLogin(std::function<void()> onDone) override;
    void logout() override;
    void pay(const std::string& productId, const std::string& amountText, const std::string& rowKey) override;
    void queryInventoryAsync() override;
    void consumePurchase(const std::string& identifier) override;
    void InitGooglePaymentService() override;
    void share(int callback, Data options) override;
    void sendMessageToFriend(int callback, const std::string& text) override;
    void invateFriend(int callback, Data options) override;

protected:
    bool signIn(LoginType type, const Scope& owner, const SignedIn& signedIn) override;
    void handleLoginError(const std::string& json) override;

private:
    void takeAccount(const std::string& json);
    const SignIn* findSignIn(LoginType type) const;

    const Edition& edition_;
    GooglePurchases purchases_;
    std::optional<LoginType> curLoginType_;
};
