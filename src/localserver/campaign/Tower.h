#pragma once

#include "localserver/Actions.h"

#include <cstdint>
#include <string>

namespace localserver {

/// The record "tower" of the player who asks:
///
///     run            `type`, `lv`, `battles`, and `grades` by floor; absent between runs
///     difficulties   by id: `attack`, `reward`, and the best `grades` by floor
///     today          `buy_num`, `rev_num`, `resets`, `rewards`
///     targets        the floors whose rewards he has taken
///     videos         the last ones, by floor key
class Tower {
public:
    enum Reward { notEarned, ready, taken };  ///< for a whole difficulty

    explicit Tower(Caller& caller);

    Data record, rules;

    Data run() const { return record["run"]; }
    std::string type() const { return run()["type"].text(); }
    std::int64_t reached() const { return run()["lv"].whole(); }
    std::string floorKey(std::int64_t floor) const;
    Data row(const char* table, std::int64_t floor, std::int64_t grade) const;
    /// Nothing for a floor without a box.
    Data box(std::int64_t floor) const;

    Data difficulty(const std::string& id) const;
    Data bestGrades(const std::string& id) const;
    std::int64_t bestFloor(const std::string& id) const { return std::ssize(bestGrades(id)); }
    bool isOpen(const std::string& id) const;

    std::int64_t today(const char* counter) const { return record["today"][counter].whole(); }
    void countToday(const char* counter) const;
    std::int64_t resetsADay() const;

    /// Moves the run up one floor; the top one ends it.
    void climb(std::int64_t grade);
    void endRun();

private:
    Caller& caller_;
};

}  // namespace localserver
