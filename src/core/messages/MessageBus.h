#pragma once

#include "base/Listeners.h"
#include "base/TypeName.h"

#include <concepts>
#include <memory>
#include <string_view>
#include <unordered_map>
#include <utility>

/// Carries messages whose type is their address and whose fields are their contents:
///
///     struct LORD_LEVEL_UP { int level = 0; };
///     bus.listen<LORD_LEVEL_UP>(scope(), [this](const LORD_LEVEL_UP& up) { showLevel(up.level); });
///     bus.send(LORD_LEVEL_UP{.level = 11});
///
/// Sending calls every listener before it returns; nobody listening is no error. A listener that fails is
/// logged with the name of the message, and the others still hear it.
class MessageBus {
public:
    using Id = Listeners::Id;

    template <class Message, std::invocable<const Message&> Function>
    Id listen(const Scope& owner, Function listener) {
        return listen(&key<Message>, typeName<Message>(), owner,
                      [listener = std::move(listener)](const void* message) mutable {
                          listener(*static_cast<const Message*>(message));
                      });
    }
    template <class Message>
    bool remove(Id id) {
        return remove(&key<Message>, id);
    }
    template <class Message>
    void send(const Message& message) const {
        send(&key<Message>, &message);
    }

    void clear() { listeners_.clear(); }

private:
    using Key = const char*;
    template <class Message>
    static constexpr char key = 0;

    Id listen(Key message, std::string_view name, const Scope& owner, Listeners::Listener listener);
    bool remove(Key message, Id id);
    void send(Key key, const void* message) const;

    std::unordered_map<Key, std::shared_ptr<Listeners>> listeners_;
};
