#pragma once

#include "base/Log.h"
#include "base/Signal.h"
#include "base/TypeName.h"

#include <exception>
#include <memory>
#include <unordered_map>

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
    template <class Message>
    typename Signal<const Message&>::Id listen(const Scope& owner,
                                               std::function<void(const Message&)> listener) {
        return signal<Message>().connect(owner, [listener = std::move(listener)](const Message& message) {
            try {
                listener(message);
            } catch (const std::exception& error) {
                log::error(typeName<Message>(), ": ", error.what());
            }
        });
    }

    template <class Message>
    bool remove(typename Signal<const Message&>::Id id) {
        return signal<Message>().disconnect(id);
    }

    template <class Message>
    void send(const Message& message) const {
        const auto found = signals_.find(&key<Message>);
        if (found == signals_.end()) return;
        const std::shared_ptr<void> kept = found->second;  // a listener may clear the bus
        (*static_cast<const Signal<const Message&>*>(kept.get()))(message);
    }

    template <class Message>
    bool hasListeners() const {
        const auto found = signals_.find(&key<Message>);
        return found != signals_.end() &&
               static_cast<const Signal<const Message&>*>(found->second.get())->hasListeners();
    }

    void clear() { signals_.clear(); }

private:
    template <class Message>
    static constexpr char key = 0;

    template <class Message>
    Signal<const Message&>& signal() {
        std::shared_ptr<void>& kept = signals_[&key<Message>];
        if (!kept) kept = std::make_shared<Signal<const Message&>>();
        return *static_cast<Signal<const Message&>*>(kept.get());
    }

    std::unordered_map<const char*, std::shared_ptr<void>> signals_;
};
