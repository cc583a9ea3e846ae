/*
 * Fetches the list of timed events, keeps the latest one and answers questions about an event's
 * state from it.
 */
#include "game/activity/TimedEvents.h"

#include "core/LorwickConfig.h"
#include "game/activity/ActivityActions.h"
#include "net/http/GrantedRequest.h"

void TimedEvents::enterActivity(Scoped<> done) {
    requestGranted(scope_, ViewActivities{}, [this, done](const auto& answer) {
        entryData_ = answer;
        // Removed before `done` runs, so its receiver doesn't meet an expedition that is switched
        // off.
        if (!OPEN_ANCIENT_EXPEDITION)
            std::erase_if(entryData_->data,
                          [](const auto& entry) { return entry.second.key == "EXPEDITION_A"; });
        done();
    });
}

std::optional<int> TimedEvents::getEntryOpenState(std::string_view key) {
    if (!entryData_) {
        // No callback is passed, so the caller has to ask again later.
        enterActivity();
        return {};
    }
    const ActivityRow* entry = entryData_->find(key);
    return entry ? std::optional(entry->open) : std::nullopt;
}
