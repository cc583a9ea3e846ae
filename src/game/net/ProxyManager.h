#pragma once

#include "base/ByName.h"
#include "base/TypeName.h"
#include "game/core/Services.h"

#include <memory>
#include <string_view>
#include <utility>

/// Owns the commands and proxies of the server areas, as long as the session lasts. Those that use the gate
/// come with the first login. `CommandRows.h` tells how an area gets in.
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

    // --- For the rows
    template <class T, class... Arguments>
    T& add(Arguments&... arguments) {
        auto made = std::make_shared<T>(arguments...);
        parts_[std::string(typeName<T>())] = made;
        return *made;
    }

private:
    template <class T>
    T* find(const char* question) const {
        return static_cast<T*>(find(question, typeName<T>()));
    }
    void* find(const char* question, std::string_view name) const;

    ByName<std::shared_ptr<void>> parts_;
    bool haveInitSocketModule_ = false;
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
