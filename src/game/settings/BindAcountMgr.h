#pragma once

#include "base/Signal.h"
#include "core/player/User.h"
#include "ui/scenes/MgrBase.h"

#include <functional>
#include <map>
#include <optional>
#include <string>

/// The services whose accounts can open the player's, as the server names them.
struct AccountBindType {
    static constexpr const char *FB = "FB", *GP = "GP", *VK = "VK", *GameCenter = "GC";
};

/// A guest plays with an account that only this device knows. Bound to one of another service, it can be had
/// back anywhere.
class BindAcountMgr : public MgrBase {
public:
    /// What came with the login.
    void setBindInfo(const Data& info);
    void requestBindInfo();
    /// Nothing answers before the server has told.
    bool isKnown() const { return bound_.has_value(); }
    bool haveBindAccount() const;
    bool haveBindThisPlatform(const std::string& type) const;
    Signal<> changed;

    /// The token proves whose account it is. It isn't kept.
    void bindAccount(const std::string& uid, const std::string& type, const std::string& token);
    void unBindAccount(const std::string& uid, const std::string& type, const std::string& token);

    /// Asks guests who would lose their city with the device.
    void checkBindAccountPrompt() const;

private:
    void take(const Data& info);
    template <class Action>
    void change(const std::string& uid, const std::string& type, const std::string& token);

    std::optional<std::map<std::string, bool>> bound_;
};

inline constexpr Module<BindAcountMgr> gBindAcount;
