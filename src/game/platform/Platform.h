#pragma once

#include "base/Data.h"
#include "base/Registry.h"
#include "base/Scope.h"
#include "core/Channel.h"
#include "core/Services.h"

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

/// The services that an account may come from, as settings and bindings number them.
enum LoginType {
    LOGIN_WITH_NONE = 0,  ///< a guest
    LOGIN_WITH_GOOGLE = 1,
    LOGIN_WITH_FACEBOOK = 2,
    LOGIN_WITH_VK = 3,
    LOGIN_WITH_GAMECENTER = 4,
    LOGIN_WITH_Pasko = 5,
    LOGIN_WITH_Tirrel = 6,
};

/// For callers that choose the service, in the edition for Russia.
enum ShareType { Share_WITH_FACEBOOK = 4, Share_WITH_VK = 5 };
enum InvateType { Invate_WITH_FACEBOOK = 6, Invate_WITH_VK = 7 };

/// Who has signed in with a service.
struct SdkAccount {
    std::string id;
    std::string displayName;
    std::string userToken;  ///< not every service gives one
    std::string text;       ///< all that the phone has said
};

/// The road to the phone's own services: store, sign-in, friends, the SDKs of partners. Each edition has its
/// own bridge, `Platform_<channel>`; what an edition doesn't offer does nothing there.
class Platform {
public:
    Platform();
    virtual ~Platform() = default;
    Platform(const Platform&) = delete;
    Platform& operator=(const Platform&) = delete;

    /// The channel as screens see it, which developers may change, and as it was built.
    struct RomSetting {
        std::string& channelType;
        std::string StaticChannelType;
    };
    RomSetting& getRomSetting() { return romSetting_; }

    virtual void initSDK(const std::function<void()>& onReady) { onReady(); }
    /// Answers what `PlatformMessages.h` asks, for the login that begins.
    void enterSession();

    // --- Sign-in
    using SignedIn = std::function<void(const SdkAccount&)>;
    /// A sign-in that fails, or that the edition doesn't have, ends in the event `M_HandleLoginError`.
    void login(const Scope& owner, LoginType type, SignedIn signedIn);
    /// Without asking the player. `onDone` may come often or never: who waits for it tells `FastLogin`.
    virtual void fastLogin(std::function<void()> /*onDone*/) {}
    virtual void logout() {}
    /// Now, or as soon as the login scene is there. Behind another login it waits until that has failed or
    /// has been left.
    void whenLoginIsFree(std::function<void()> logIn);

    // --- The store
    virtual void pay(const std::string& /*productId*/, const std::string& /*amountText*/,
                     const std::string& /*rowKey*/ = {}) {}
    virtual void queryInventoryAsync() {}
    virtual void consumePurchase(const std::string& /*identifier*/ = {}) {}
    virtual void InitGooglePaymentService() {}
    virtual void setInitLocalPaymentInfo(int /*index*/) {}

    // --- Friends. The callback is a handle of the phone, 0 for none.
    virtual void share(int /*callback*/, Data /*options*/) {}
    virtual void sendMessageToFriend(int /*callback*/, const std::string& /*text*/) {}
    virtual void invateFriend(int /*callback*/, Data /*options*/) {}

    // --- The SDKs of partners
    /// "SelectServer", "CreateRole", "EnterGame", "LevelUp" or "ExitGame".
    virtual void commitInfoToSDK(const std::string& /*kind*/, const Data& /*params*/ = {}) {}
    virtual void setUidPasko(const std::string& /*uid*/) {}
    /// False where the game asks the player itself.
    virtual bool exitGameBySDK() { return false; }
    virtual void onDestroySDK(const std::function<void()>& /*onDone*/) {}

    // --- The device
    /// Who plays; the phone's own code asks by this name. Empty before the login.
    static std::string getGameUid();
    virtual int deviceType() const { return 0; }
    virtual int getScreentOrientation() const { return 0; }
    struct Margins {
        float left = 0, right = 0;
    };
    /// What the main screen leaves free at its sides.
    virtual Margins isOffsetMainUI() const { return {}; }
    /// How far a notch reaches into the screen, in points: above 0 on the left, below 0 on the right.
    float notchOffset() const;

    /// Into the main class of the Android app. Nothing where there is none, or when the call fails.
    static std::optional<Data> callStaticMethod(const std::string& method, std::vector<Data> arguments = {},
                                                const std::string& signature = {});
    static void addAndroidEvent(const Scope& owner, const std::string& event,
                                std::function<void(const std::string&)> listener);

protected:
    /// False when the phone can't even begin.
    virtual bool signIn(LoginType /*type*/, const Scope& /*owner*/, const SignedIn& /*signedIn*/) {
        return false;
    }
    /// Hands what the phone's service says to the caller, if it is an account.
    int accountHandle(const Scope& owner, SignedIn signedIn);
    static std::optional<SdkAccount> readAccount(const std::string& json);
    /// Unlike `whenLoginIsFree` it waits for nobody: the other login is left, and its session ends.
    void replaceLogin(std::function<void()> logIn);
    void forgetWaitingLogin() { waitingLogin_ = {}; }

    /// What the phone calls by this name. An error in it is logged.
    void answerTo(const char* callback, std::function<void(const std::string& text)> answer);
    virtual void handleLoginError(const std::string& json);
    static void reportLoginError();
    /// Of "LoginType" and "msg", when the phone gives both.
    static void showLoginError(const Data& error);

    const Scope& scope() const { return scope_; }

private:
    void followLogin();
    void startWaitingLogin();
    void signInSilently(std::function<void()> then);

    RomSetting romSetting_;
    std::function<void()> waitingLogin_;
    bool isLoginTaken_ = false;  ///< somebody is on the way in, or plays
    Scope session_;
    Scope scope_;
};

/// The bridges by their names, "Platform_" and the channel.
using Platforms = Registry<std::shared_ptr<Platform> (*)()>;

/// Owns that of this build's channel, or the one of desktops.
class PlatformBridge {
public:
    PlatformBridge();
    Platform& get() const { return *bridge_; }

private:
    std::shared_ptr<Platform> bridge_;
};

/// The familiar name leads to the bridge itself.
struct PlatformName {
    Platform* operator->() const { return &Service<PlatformBridge>()->get(); }
    Platform& operator*() const { return *operator->(); }
};
inline constexpr PlatformName gPlatform;
