/*
 * Runs a callback when the last copy of a shared change is destroyed, provided that the owner's
 * watch still holds.
 */
#include "base/Undo.h"

#include "base/Guard.h"

#include <utility>

struct Undo::Change {
    Change(const Scope& owner, std::function<void()> undo) : owner(owner.watch()), undo(std::move(undo)) {}
    ~Change() {
        if (owner) guarded("what waited for an end", undo);
    }
    Change(const Change&) = delete;
    Change& operator=(const Change&) = delete;

    Scope::Watch owner;
    std::function<void()> undo;
};

Undo::Undo(const Scope& owner, std::function<void()> undo)
    : change_(std::make_shared<Change>(owner, std::move(undo))) {}

// Empties the watch that all copies share, so forgetting through one copy holds for all.
void Undo::forget() const { change_->owner = {}; }
