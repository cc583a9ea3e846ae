#include "base/Listeners.h"

#include <algorithm>
#include <iterator>
#include <utility>

Listeners::Id Listeners::add(const Scope& owner, Listener listener, int priority) {
    Entries gone;
    if (entries_ && entries_->size() == entries_->capacity())
        gone = takeOut([](const Entry& entry) { return !entry.owner; });
    auto& entries = changeable();
    const auto place = std::find_if(entries.rbegin(), entries.rend(),
                                    [&](const Entry& entry) { return entry.priority >= priority; });
    entries.insert(place.base(), Entry{++lastId_, priority, owner.watch(), std::move(listener)});
    return lastId_;
}

bool Listeners::remove(Id id) {
    return !takeOut([&](const Entry& entry) { return entry.id == id; }).empty();
}

void Listeners::tell(const void* told) const {
    const auto entries = entries_;  // outlives this object when a listener ends it
    if (!entries) return;
    for (const Entry& entry : std::as_const(*entries))
        if (entry.owner) entry.listener(told);
}

bool Listeners::hasAny() const {
    return entries_ && std::any_of(entries_->begin(), entries_->end(),
                                   [](const Entry& entry) { return static_cast<bool>(entry.owner); });
}

/// A delivery that is under way keeps the old entries.
Listeners::Entries& Listeners::changeable() {
    if (!entries_) entries_ = std::make_shared<Entries>();
    if (entries_.use_count() > 1) entries_ = std::make_shared<Entries>(*entries_);
    return *entries_;
}

/// The caller lets them end when all is in order again: what a listener holds may add and remove then.
Listeners::Entries Listeners::takeOut(const std::function<bool(const Entry&)>& isGone) {
    auto& entries = changeable();
    const auto kept = std::stable_partition(entries.begin(), entries.end(), std::not_fn(isGone));
    Entries gone(std::make_move_iterator(kept), std::make_move_iterator(entries.end()));
    entries.erase(kept, entries.end());
    return gone;
}
