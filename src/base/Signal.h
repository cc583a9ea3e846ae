#pragma once

#include "base/Listeners.h"

#include <functional>
#include <type_traits>
#include <utility>

/// An event of an object: those who connected are called in the order of their priority (higher first),
/// then in the order in which they connected.
///
/// Listeners may come, go and end the signal itself during a delivery; that counts from the next event on.
/// Only a listener whose scope has ended is left out at once.
template <class... Args>
class Signal {
public:
    using Listener = std::function<void(Args...)>;
    using Id = Listeners::Id;

    Id connect(const Scope& owner, Listener listener, int priority = 0) {
        return listeners_.add(
            owner,
            [listener = std::move(listener)](const void* told) {
                call(listener, static_cast<const void* const*>(told), std::index_sequence_for<Args...>());
            },
            priority);
    }

    /// True when there was such a listener.
    bool disconnect(Id id) { return listeners_.remove(id); }

    void operator()(Args... args) const {
        const void* const all[] = {static_cast<const void*>(&args)..., nullptr};
        listeners_.tell(all);
    }

    bool hasListeners() const { return listeners_.hasAny(); }

private:
    template <std::size_t... index>
    static void call(const Listener& listener, [[maybe_unused]] const void* const* all,
                     std::index_sequence<index...>) {
        listener(*static_cast<std::remove_reference_t<Args>*>(const_cast<void*>(all[index]))...);
    }

    Listeners listeners_;
};
