#pragma once

#include "base/Scope.h"

#include <algorithm>
#include <cstdint>
#include <functional>
#include <memory>
#include <vector>

/// An event of an object: those who connected are called in the order of their priority (higher first),
/// then in the order in which they connected.
///
/// Listeners may come, go and end the signal itself during a delivery; that counts from the next event on.
/// Only a listener whose scope has ended is left out at once.
template <class... Args>
class Signal {
public:
    using Listener = std::function<void(Args...)>;
    using Id = std::uint64_t;

    Id connect(const Scope& owner, Listener listener, int priority = 0) {
        auto next = living();
        const auto place = std::find_if(next->begin(), next->end(),
                                        [&](const Entry& entry) { return entry.priority < priority; });
        next->insert(place, Entry{++lastId_, priority, owner.watch(), std::move(listener)});
        entries_ = std::move(next);
        return lastId_;
    }

    /// True when there was such a listener.
    bool disconnect(Id id) {
        auto next = living();
        const auto removed = std::erase_if(*next, [&](const Entry& entry) { return entry.id == id; });
        entries_ = std::move(next);
        return removed > 0;
    }

    void operator()(Args... args) const {
        const auto entries = entries_;  // outlives the signal when a listener ends it
        if (!entries) return;
        for (const Entry& entry : *entries)
            if (entry.owner) entry.listener(args...);
    }

    bool hasListeners() const {
        return entries_ && std::any_of(entries_->begin(), entries_->end(),
                                       [](const Entry& entry) { return static_cast<bool>(entry.owner); });
    }

private:
    struct Entry {
        Id id;
        int priority;
        Scope::Watch owner;
        Listener listener;
    };
    using Entries = std::vector<Entry>;

    std::shared_ptr<Entries> living() const {
        auto next = std::make_shared<Entries>();
        if (entries_)
            for (const Entry& entry : *entries_)
                if (entry.owner) next->push_back(entry);
        return next;
    }

    std::shared_ptr<const Entries> entries_;
    Id lastId_ = 0;
};
