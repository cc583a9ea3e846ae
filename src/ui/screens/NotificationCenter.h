#pragma once

#include "core/Services.h"
#include "core/messages/MessageBus.h"
#include "ui/screens/HeldNotifications.h"

#include <map>
#include <memory>
#include <optional>
#include <string_view>
#include <vector>

class Node;
class UiBaseNode;

/// The scenes that have a screen.
enum class ScreenTable { City, World, Common };

/// Receives the notifications for one screen. See `Mediator.h`.
class UiBaseMediator {
public:
    virtual ~UiBaseMediator() = default;
    virtual void registerAllNotificationCode() = 0;
};

/// The messages of the city's and the world's screens. Each notification is a struct of its code's name:
///
///     gNotificationCenter->sendNotification(SHOW_GUILD_MEMBER_VIEW{.source = GMV_GuildMain});
///     gNotificationCenter->addEventListener<LORD_LEVEL_UP>(scope(), [this](const auto&) { refresh(); });
///
/// In every other scene a notification is dropped, so a screen must read the current state when it is shown
/// and not rely on earlier notifications.
class NotificationCenter {
public:
    template <class Code>
    void sendNotification(const Code& code) const {
        if (isInCityOrWorld()) bus_.send(code);
    }
    /// Adds a listener, which is removed when its owner or the scene ends.
    template <class Code, class Function>
    MessageBus::Id addEventListener(const Scope& owner, Function listener) {
        return bus_.listen<Code>(owner, std::move(listener));
    }
    template <class Code>
    void removeEventListener(MessageBus::Id id) {
        bus_.remove<Code>(id);
    }

    /// Holds a notification until the world map has its data. If one of this kind is already waiting, that
    /// one is kept.
    template <class Code>
    void addNotificationToQueue(Code code) {
        if (gHeldNotifications) gHeldNotifications->add(std::move(code));
    }
    /// Sends the held notification of this kind, if any; the world map calls this.
    template <class Code>
    void sendQueuedNotification() {
        if (const auto waiting = gHeldNotifications ? gHeldNotifications->take<Code>() : std::nullopt)
            sendNotification(*waiting);
    }

    // --- The scene's screens: created hidden when city or world enters, destroyed when it exits
    void registerViewMediator(ScreenTable table, Node& uiRoot);
    template <class Screen>
    Screen* getUiViewByName() const {
        return dynamic_cast<Screen*>(findScreen(typeName<Screen>()));
    }
    UiBaseNode* findScreen(std::string_view name) const;
    Node* getUiViewRootNode() const;
    void cleanAllData();

private:
    static bool isInCityOrWorld();

    MessageBus bus_;
    Weak<Node> uiRoot_;
    std::map<std::string, Weak<UiBaseNode>, std::less<>> screens_;
    std::vector<std::unique_ptr<UiBaseMediator>> mediators_;
};

inline constexpr Service<NotificationCenter> gNotificationCenter;

/// Sends a notification; does nothing if the notification center doesn't exist.
template <class Code>
void _GSN(const Code& code) {
    if (gNotificationCenter) gNotificationCenter->sendNotification(code);
}
/// Sends a default-constructed notification, for tables of functions: `{"MARCH", _GSN<SHOW_LEGIONINFOVIEW>}`.
template <class Code>
void _GSN() {
    _GSN(Code{});
}
