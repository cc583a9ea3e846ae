#pragma once

#include "base/Scope.h"

#include <algorithm>
#include <cstdint>
#include <functional>
#include <iterator>
#include <memory>
#include <utility>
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
        Entries gone;
        if (entries_ && entries_->size() == entries_->capacity())
            gone = takeOut([](const Entry& entry) { return !entry.owner; });
        auto& entries = changeable();
        const auto place = std::find_if(entries.rbegin(), entries.rend(),
                                        [&](const Entry& entry) { return entry.priority >= priority; });
        entries.insert(place.base(), Entry{++lastId_, priority, owner.watch(), std::move(listener)});
        return lastId_;
    }

    /// True when there was such a listener.
    bool disconnect(Id id) {
        return !takeOut([&](const Entry& entry) { return entry.id == id; }).empty();
    }

    void operator()(Args... args) const {
        const auto entries = entries_;  // outlives the signal when a listener ends it
        if (!entries) return;
        for (const Entry& entry : std::as_const(*entries))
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

    /// A delivery that is under way keeps the old entries.
    Entries& changeable() {
        if (!entries_) entries_ = std::make_shared<Entries>();
        if (entries_.use_count() > 1) entries_ = std::make_shared<Entries>(*entries_);
        return *entries_;
    }

    /// The caller lets them end when all is in order again: what a listener holds may use this signal then.
    template <class IsGone>
    Entries takeOut(IsGone isGone) {
        auto& entries = changeable();
        const auto kept = std::stable_partition(entries.begin(), entries.end(), std::not_fn(isGone));
        Entries gone(std::make_move_iterator(kept), std::make_move_iterator(entries.end()));
        entries.erase(kept, entries.end());
        return gone;
    }

    std::shared_ptr<Entries> entries_;
    Id lastId_ = 0;
};
