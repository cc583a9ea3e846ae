#pragma once

#include "base/Words.h"
#include "core/tables/CommonEnums.h"

#include <functional>
#include <optional>
#include <span>
#include <string>
#include <vector>

/// A work or a march as its strip shows it at this moment.
struct QueueEntry {
    std::string key;     ///< tells it from others of its kind; empty where only one can run
    double endTime = 0;  ///< on the server's clock
    Finished info;       ///< markup
    /// What the button does; a strip without it has no button.
    std::function<void()> press;
    bool isFree = false;  ///< the button ends the work although time is left

    /// Rounded up, and never below 0.
    double secondsLeft() const;
};

/// One kind of strip in the queue panel.
struct QueueKind {
    enum class AtEnd { Leaves, Waits };  ///< a strip that waits shows the button that collects
    /// When a strip whose record is gone leaves the panel.
    enum class Dropped { AtTick, AtRefresh, AtEither };

    EnumQueue type{};
    const char* name = "";  ///< of its strips as nodes
    /// Reads the kind's records from their owner.
    std::vector<QueueEntry> (*entries)() = nullptr;
    Dropped dropped = Dropped::AtEither;
    AtEnd atEnd = AtEnd::Leaves;
    const char* completeText = nullptr;  ///< replaces the info while the strip waits
    const char* idleText = nullptr;      ///< of the strip that stands in while nothing of the kind runs
    void (*toWork)() = nullptr;          ///< leads from that strip to where such a work begins

    std::optional<QueueEntry> find(const std::string& key) const;
    /// Whether the entry has a strip now.
    bool shows(const QueueEntry& entry) const { return atEnd == AtEnd::Waits || entry.secondsLeft() > 0; }
};

/// In the order in which a new panel lists them.
std::span<const QueueKind> queueKinds();
