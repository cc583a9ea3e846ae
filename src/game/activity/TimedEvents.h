#pragma once

#include "base/Scoped.h"
#include "game/activity/ActivityRecords.h"

#include <optional>
#include <string_view>

/// The list of the events that run for some time, as the server has it.
class TimedEvents {
public:
    /// Nothing until the first answer.
    const std::optional<ActivityRows>& getEntryData() const { return entryData_; }
    /// Asks for the list.
    void enterActivity(Scoped<> done = {});
    /// An event's `open`. Nothing while the list is unknown, which is then requested, or lacks the event.
    std::optional<int> getEntryOpenState(std::string_view key);

private:
    std::optional<ActivityRows> entryData_;
    Scope scope_;
};
