#pragma once

#include "base/ByName.h"
#include "base/Scope.h"
#include "base/TypeName.h"
#include "core/Services.h"

#include <memory>
#include <string_view>
#include <utility>
#include <vector>

/// Owns the commands and proxies of the server areas, as long as the session lasts. Those that use the gate
/// come with the first login. `CommandRows.h` tells how an area gets in. Also decides when the gate is
/// connected.
///
///     _GPHP<HKingProxy>()->requestKingTitle(kingdom);
///     const int points = _GPHC<HLordTalentCommand>()->getLordTalentPoints();
class ProxyManager {
public:
    void init();
    /// A second call does nothing.
    void initSocketModule();

    // --- Nothing, and a line in the log, for what doesn't stand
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
    /// On the present connection.
    bool getIsSendLoginRequest() const { return isSendLoginRequest_; }
    void setIsSendLoginRequest(bool isSent) { isSendLoginRequest_ = isSent; }
    /// A partner's shop is open over the game: what is bought there arrives over the gate, which therefore
    /// stays as it is until then.
    void setPurchasePending(bool pending) { isPurchasePending_ = pending; }

    // --- For the rows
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
