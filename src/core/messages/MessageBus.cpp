/*
 * Delivers a message to the Listeners list stored under its key. The first listen() for a key
 * creates the list, and send() passes on an untyped pointer that the templates in the header cast
 * back.
 */
#include "core/messages/MessageBus.h"

#include "base/Log.h"

#include <exception>

MessageBus::Id MessageBus::listen(Key message, std::string_view name, const Scope& owner,
                                  Listeners::Listener listener) {
    auto& listeners = listeners_[message];
    if (!listeners) listeners = std::make_shared<Listeners>();
    // Each listener is wrapped on its own, so an exception ends that call and not the round. The
    // name is held as a view, so its characters must outlive the listener.
    return listeners->add(owner, [name, listener = std::move(listener)](const void* sent) {
        try {
            listener(sent);
        } catch (const std::exception& error) {
            log::error(name, ": ", error.what());
        }
    });
}

bool MessageBus::remove(Key message, Id id) {
    const auto found = listeners_.find(message);
    return found != listeners_.end() && found->second->remove(id);
}

void MessageBus::send(Key key, const void* message) const {
    const auto found = listeners_.find(key);
    if (found == listeners_.end()) return;
    const auto kept = found->second;  // a listener may clear the bus
    kept->tell(message);
}
