/*
 * Keeps the listeners of each event name and delivers events to them. Both ways of listening end
 * in add(), which stores an entry with a watch on its owner. An entry whose watch is empty is
 * dead: delivery and counting skip it, and the next add() under the same name deletes it.
 */
#include "core/messages/GlobalEvent.h"

#include "base/Guard.h"

#include <algorithm>

GlobalEvent::ListenerId GlobalEvent::addTaskListener(const Scope& owner, std::string_view name,
                                                     Listener listener) {
    // Names missing from the registry are refused here, so a misspelt name in a table doesn't
    // create a list that no event reaches.
    if (!Registry<PlotEvent::Known>::find(name)) return 0;
    return add(owner, name, [listener = std::move(listener)](const PlotEvent& event, Done done) {
        listener(event, std::move(done));
        return Listening::GoesOn;
    });
}

GlobalEvent::ListenerId GlobalEvent::add(const Scope& owner, std::string_view name, Hear hear) {
    Entries& entries = listeners_.try_emplace(std::string(name)).first->second;
    std::erase_if(entries, [](const auto& entry) { return !entry->owner; });
    // Entries are shared so that a delivery's copy of the list and the list itself see the same
    // owner.
    entries.push_back(std::make_shared<Entry>(++lastId_, owner.watch(), std::move(hear)));
    return lastId_;
}

void GlobalEvent::removeTaskListener(ListenerId id) {
    for (auto& [name, entries] : listeners_) {
        const auto found =
            std::find_if(entries.begin(), entries.end(), [&](const auto& entry) { return entry->id == id; });
        if (found == entries.end()) continue;
        (*found)->owner = {};  // a delivery that is under way leaves it out, too
        // Erasing invalidates the iterators of this list, but ids are unique, so the search can
        // end here.
        entries.erase(found);
        return;
    }
}

void GlobalEvent::dispatch(const PlotEvent& event, Done completion) {
    const auto found = listeners_.find(event.name());
    if (found == listeners_.end()) return;
    // Listeners may add or remove others while they run, which would upset a loop over the stored
    // list. The copy also means that one added during a delivery first hears the next event.
    const Entries entries = found->second;
    for (const auto& entry : entries)
        if (entry->owner)
            guarded(event.name(), [&] {
                // Each listener gets a token of its own; one that drops it no longer holds up the
                // completion. A listener that ends is just marked dead, since erasing it belongs
                // to add().
                if (entry->hear(event, completion.another()) == Listening::Ends) entry->owner = {};
            });
}

std::size_t GlobalEvent::countOf(std::string_view name) const {
    const auto found = listeners_.find(name);
    if (found == listeners_.end()) return 0;
    return std::count_if(found->second.begin(), found->second.end(),
                         [](const auto& entry) { return static_cast<bool>(entry->owner); });
}

void GlobalEvent::getEventInfo() const {
    std::size_t names = 0, listeners = 0;
    for (const auto& [name, entries] : listeners_) {
        const std::size_t count = countOf(name);
        if (!count) continue;
        ++names, listeners += count;
        log::info(name, " have ", count, " handle");
    }
    log::info("TaskListener info eventCount = ", names, ", handleCount = ", listeners);
}
