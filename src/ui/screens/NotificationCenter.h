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

/// Hears the notifications for one screen. See `Mediator.h`.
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
/// In every other scene a notification is dropped. Screens read the present state when they are shown and
/// never rely on having heard.
class NotificationCenter {
public:
    template <class Code>
    void sendNotification(const Code& code) const {
        if (isInCityOrWorld()) bus_.send(code);
    }
    /// Goes with its owner, and with the scene.
    template <class Code, class Function>
    MessageBus::Id addEventListener(const Scope& owner, Function listener) {
        return bus_.listen<Code>(owner, std::move(listener));
    }
    template <class Code>
    void removeEventListener(MessageBus::Id id) {
        bus_.remove<Code>(id);
    }

    /// For the world map, which isn't there yet: it takes the notification when its data have come. One that
    /// waits already wins.
    template <class Code>
    void addNotificationToQueue(Code code) {
        if (gHeldNotifications) gHeldNotifications->add(std::move(code));
    }
    /// The world map asks for those that have waited for it.
    template <class Code>
    void sendQueuedNotification() {
        if (const auto waiting = gHeldNotifications ? gHeldNotifications->take<Code>() : std::nullopt)
            sendNotification(*waiting);
    }

    // --- The screens of the scene, made hidden when city or world enter and gone when they exit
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

/// Sends when there is anybody to send it.
template <class Code>
void _GSN(const Code& code) {
    if (gNotificationCenter) gNotificationCenter->sendNotification(code);
}
/// For tables that hold what to call: `{"MARCH", _GSN<SHOW_LEGIONINFOVIEW>}`.
template <class Code>
void _GSN() {
    _GSN(Code{});
}
