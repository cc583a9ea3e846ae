/*
 * Builds the commands and proxies of a session from the registered rows, and ties the gate
 * connection to the program's going to the background and back. The HTTP areas come from init, the
 * gate's from initSocketModule, which also starts the listening.
 */
#include "net/ProxyManager.h"

#include "base/Guard.h"
#include "base/Log.h"
#include "engine/Engine.h"
#include "engine/device/Phone.h"
#include "net/CommandRows.h"
#include "net/gate/SocketProxy.h"

#include <map>

namespace {

template <class Pair>
void makeAll(ProxyManager& manager) {
    // Sorts by row, as the registry is not ordered that way. A multimap keeps both entries if two
    // share a row.
    std::multimap<int, std::pair<std::string, Pair>> inOrder;
    for (const auto& [name, pair] : Registry<Pair>::all()) inOrder.emplace(pair.row, std::pair(name, pair));
    for (const auto& [row, entry] : inOrder) {
        const auto& [name, pair] = entry;
        guarded(name, [&] { pair.make(manager); });
    }
}

}  // namespace

void ProxyManager::init() { makeAll<HttpPair>(*this); }

void ProxyManager::initSocketModule() {
    // Sets the flag and returns its old value, so a later login adds no second set of commands or
    // listeners.
    if (std::exchange(haveInitSocketModule_, true)) return;
    makeAll<SocketPair>(*this);
    auto& phone = engine().machine().phone;
    phone.listen(scope_, Phone::toBackground, [this](const std::string&) { onEnterBackground(); });
    phone.listen(scope_, Phone::toForeground, [this](const std::string&) { onEnterForeground(); });
}

void ProxyManager::connectSocket() { gSocketProxy->connect(); }
void ProxyManager::closeSocket() { gSocketProxy->close(); }

void ProxyManager::onEnterBackground() {
    if (!isPurchasePending_) closeSocket();
}
void ProxyManager::onEnterForeground() {
    if (!isPurchasePending_) connectSocket();  // nothing happens while it stands
}

// Names come from typeName here and in add, so the caller's cast returns to the type that was
// stored.
void* ProxyManager::find(const char* question, std::string_view name) const {
    if (const auto found = parts_.find(name); found != parts_.end()) return found->second;
    log::info("error ProxyManager:", question, " ", name);
    return nullptr;
}
