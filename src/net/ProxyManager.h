#pragma once

#include "base/ByName.h"
#include "base/Scope.h"
#include "base/TypeName.h"
#include "core/Services.h"

#include <memory>
#include <string_view>
#include <utility>
#include <vector>

/// Owns the commands and proxies of all server areas for one session, and opens and closes the gate
/// connection. The gate's areas are created at the first login. `CommandRows.h` shows how to register an
/// area.
///
///     _GPHP<HKingProxy>()->requestKingTitle(kingdom);
///     const int points = _GPHC<HLordTalentCommand>()->getLordTalentPoints();
class ProxyManager {
public:
    void init();
    /// Creates the gate's commands and proxies. A second call does nothing.
    void initSocketModule();

    // --- Lookups. Each logs a line and returns null if the object doesn't exist.
    template <class Command>
    Command* getHttpCommandByName() const {
        return find<Command>("getHttpCommandByName");
    }
    template <class Proxy>
    Proxy* getHttpProxyByName() const {
        return find<Proxy>("getHttpProxyByName");
    }
    template <class Command>
    Command* getCommandByName() const {
        return find<Command>("getCommandByName");
    }
    template <class Proxy>
    Proxy* getProxyByName() const {
        return find<Proxy>("getProxyByName");
    }

    // --- The connection to the gate
    void connectSocket();
    void closeSocket();
    bool getSocketIsLoginSuccess() const { return socketLoginIsSuccess_; }
    void setSocketIsLoginSuccess(bool success) { socketLoginIsSuccess_ = success; }
    /// Whether the login request has been sent on the present connection.
    bool getIsSendLoginRequest() const { return isSendLoginRequest_; }
    void setIsSendLoginRequest(bool isSent) { isSendLoginRequest_ = isSent; }
    /// Set while a partner's shop covers the game. The purchase arrives over the gate, so the connection
    /// stays open in the background.
    void setPurchasePending(bool pending) { isPurchasePending_ = pending; }

    // --- For `CommandRow`
    template <class T, class... Arguments>
    T& add(Arguments&... arguments) {
        auto made = std::make_shared<T>(arguments...);
        inOrder_.push_back(made);
        parts_[std::string(typeName<T>())] = made.get();
        return *made;
    }

private:
    template <class T>
    T* find(const char* question) const {
        return static_cast<T*>(find(question, typeName<T>()));
    }
    void* find(const char* question, std::string_view name) const;
    void onEnterBackground();
    void onEnterForeground();

    std::vector<std::shared_ptr<void>> inOrder_;
    ByName<void*> parts_;
    bool haveInitSocketModule_ = false;
    bool socketLoginIsSuccess_ = false;
    bool isSendLoginRequest_ = false;
    bool isPurchasePending_ = false;
    Scope scope_;
};

inline constexpr Service<ProxyManager> gProxyManager;

template <class Command>
Command* _GPHC() {
    return gProxyManager->getHttpCommandByName<Command>();
}
template <class Proxy>
Proxy* _GPHP() {
    return gProxyManager->getHttpProxyByName<Proxy>();
}
template <class Command>
Command* _GPSC() {
    return gProxyManager->getCommandByName<Command>();
}
template <class Proxy>
Proxy* _GPSP() {
    return gProxyManager->getProxyByName<Proxy>();
}
