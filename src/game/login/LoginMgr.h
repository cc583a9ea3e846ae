#pragma once

#include "core/player/ModuleBase.h"
#include "core/player/User.h"
#include "game/login/LoginRequests.h"

#include <string>

/// Who is signing in, and how. Every way to sign in ends here and goes on with `gLogin`.
class LoginMgr : public ModuleBase {
public:
    struct Form {
        std::string uid;
        std::string name;  ///< of the lord to create
        std::string password;
        std::string uidCode;
        int world = 0;
        bool isGuest = false;
        std::string token;  ///< of the service that the account comes from
    };

    void login(const std::string& uid, const std::string& password);
    /// With an account that may be new.
    void registerAccount(const Form& form);
    /// Through a service that the account was bound to.
    void registerChangeSDKAccount(const Form& form);
    void registerVKAccount(const Form& form);

    /// Empty before the first login.
    const std::string& getUID() const { return account_.uid; }
    bool isGuest() const { return isGuest_; }

    // --- The developers' forms
    /// Their accounts may have any name.
    static bool isMatchEmail(const std::string& /*account*/) { return true; }
    /// What was typed last.
    struct Remembered {
        std::string account, password;
        std::string server;  ///< the last number of its address, or nothing
    };
    void setDefaultData(const Remembered& data) const;
    Remembered getDefaultData() const;

private:
    void take(const Form& form);

    LoginAccount account_;
    bool isGuest_ = false;
};

inline constexpr Module<LoginMgr> gLoginMgr;
