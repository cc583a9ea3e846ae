/*
 * Declares the platform for Apple's devices, which owns its purchases and asks the device anew for
 * its type and orientation at each call instead of storing them.
 */
#pragma once

#include "game/platform/AppStorePurchases.h"
#include "game/platform/Platform.h"

/// Every iPhone and iPad, whatever the build was made for.
class IosPlatform : public Platform {
public:
    IosPlatform();

    void initSDK(const std::function<void()>& onReady) override;
    void pay(const std::string& productId, const std::string& amountText, const std::string& rowKey) override;
    // The answer doesn't come back from this call but as phone messages, which the constructor has
    // registered for.
    void queryInventoryAsync() override { requestProductData(); }
    void consumePurchase(const std::string& identifier) override;
    void setInitLocalPaymentInfo(int index) override;
    // Has to run before requestProductData, which names no products itself.
    void initProductData() const;
    void requestProductData() const;

    int deviceType() const override { return figure("deviceType"); }
    int getScreentOrientation() const override { return figure("getScreentOrientation"); }
    Margins isOffsetMainUI() const override;

protected:
    bool signIn(LoginType type, const Scope& owner, const SignedIn& signedIn) override;
    void handleLoginError(const std::string& json) override;

private:
    /// 0 when the device doesn't say.
    static int figure(const char* method);
    void turn(int orientation) const;

    AppStorePurchases purchases_;
};
