#pragma once

#include "net/http/HCommandBase.h"
#include "net/http/HttpProxyBase.h"

#include <functional>
#include <string>

/// The game server looks at what a partner's shop says of the player.
struct SDK_Login_Pasko {
    static constexpr HttpProxyCode action{"SDK_Login_Pasko"};
    static constexpr bool beforeLogin = true;
    std::string token;
    std::function<void(const Data& info)> onLoginFinish;
    Data fields() const { return Data::map({{"token", token}}); }
    using Answer = Data;
};

/// The login through that shop.
class HSDKCommand : public HCommandBase {
public:
    void handleMsg(const Reply<SDK_Login_Pasko>& reply);
    void handleRefusal(const Reply<SDK_Login_Pasko>& reply);
};

class HSDKProxy : public HttpProxyBase<HSDKCommand> {
public:
    using HttpProxyBase::HttpProxyBase;
    void requestSDKLoginPasko(const std::string& token,
                              std::function<void(const Data& info)> onLoginFinish) const;
};
