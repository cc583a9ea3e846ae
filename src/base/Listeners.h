#pragma once

#include "base/Scope.h"

#include <cstdint>
#include <functional>
#include <memory>
#include <vector>

/// What `Signal` and `MessageBus` are made of. Listeners get the address of what is told, so that a new
/// kind of event costs next to nothing to compile.
class Listeners {
public:
    using Id = std::uint64_t;
    using Listener = std::function<void(const void* told)>;

    Id add(const Scope& owner, Listener listener, int priority = 0);
    /// True when there was such a listener.
    bool remove(Id id);
    void tell(const void* told) const;
    bool hasAny() const;

private:
    struct Entry {
        Id id;
        int priority;
        Scope::Watch owner;
        Listener listener;
    };
    using Entries = std::vector<Entry>;

    Entries& changeable();
    Entries takeOut(const std::function<bool(const Entry&)>& isGone);

    std::shared_ptr<Entries> entries_;
    Id lastId_ = 0;
};
