#pragma once

#include "battle/fight/LogicBase.h"

#include <vector>

namespace battle {

/// Jobs that fall due in battle time, in the order in which they were added. A job that runs may add and drop
/// entries of the same list: the walk under way visits those added and skips those dropped.
template <class Job>
class TimerList {
public:
    struct Entry {
        const LogicBase* owner;  ///< null for a job that runs whatever happens
        double time;             ///< seconds until it next runs
        double interval;
        double times;  ///< runs left; with none, the entry only waits to be swept out
        Job job;

        bool isLive() const { return times > 0; }
    };

    explicit TimerList(std::size_t room) { entries_.reserve(room); }

    void add(const LogicBase* owner, double delay, const Job& job, double times = 1) {
        entries_.push_back({owner, delay, delay, times, job});
    }

    /// Counts all entries down and calls `run(job, isLastRun)` for those that are due.
    template <class Run>
    void update(double dt, Run run) {
        for (std::size_t i = 0; i < entries_.size(); ++i) {
            Entry& entry = entries_[i];
            if (entry.owner && entry.owner->invalid) entry.times = 0;
            if (!entry.isLive()) continue;
            entry.time -= dt;
            if (entry.time > 0) continue;
            entry.time = entry.interval;
            entry.times -= 1;
            run(Job(entry.job), !entry.isLive());  // a copy, as the job may make the list move
        }
        std::erase_if(entries_, [](const Entry& entry) { return !entry.isLive(); });
    }

    /// Drops those of the owner's entries that `chosen(job)` picks, and calls `dropped(job)` after each.
    template <class Chosen, class Dropped>
    void drop(const LogicBase& owner, Chosen chosen, Dropped dropped) {
        for (std::size_t i = 0; i < entries_.size(); ++i) {
            Entry& entry = entries_[i];
            if (entry.owner != &owner || !entry.isLive() || !chosen(entry.job)) continue;
            entry.times = 0;
            dropped(Job(entry.job));
        }
    }

    const std::vector<Entry>& entries() const { return entries_; }

private:
    std::vector<Entry> entries_;
};

}  // namespace battle
