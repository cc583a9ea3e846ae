#pragma once

#include "core/tables/GiftState.h"
#include "game/task/sevendays/SevenDayTables.h"

#include <cstdint>
#include <map>
#include <set>
#include <string>
#include <vector>

/// What the player has done in one of the two events. What can be claimed, and with it every dot, is worked
/// out from this.
struct SevenDayRecord {
    /// Seconds as of the login, or of the day that has begun since. They settle the event's day and its
    /// button.
    struct Times {
        double reside_time = 0;  ///< until its tasks end
        double close_time = 0;
    };
    struct Task {
        std::int64_t state = 0;  ///< a count, level or rank, or 1 for done
        bool isClaimed = false;
    };
    using Key = std::pair<int, std::string>;  ///< day and id

    int flag = 1;
    Times atDayBegin;
    double resideEnd = 0, closeEnd = 0;  ///< the same on the server's clock
    int atv_day = 0;                     ///< 0 until the first view or the next day
    // --- From the server's view
    int score = 0;
    std::set<int> openedBoxes;
    std::map<Key, Task> tasks;
    std::map<Key, int> purchases;

    static Key keyOf(const SevenDayRow& row) { return {row.day, row.id}; }

    // --- Time
    bool bolAtvExist() const;
    /// Whether tasks can't be done any more. What was earned can still be claimed.
    bool bolAtvClose() const;
    int getAtvDay() const;
    /// Whole seconds until the tasks end, and until the event closes.
    double resideTime() const;
    double closeTime() const;

    // --- Tasks
    Task taskOf(const SevenDayTaskRow& row) const;
    /// Whether the task can be claimed now.
    bool checkTaskMatch(const SevenDayTaskRow& row) const;
    /// Whether it is too late for a task that was not earned. Login and recharge have their own day only.
    bool hasEnded(const SevenDayTaskRow& row) const;
    /// The rows of a page, the claimed ones last.
    std::vector<const SevenDayTaskRow*> getListedTasks(int day, TAB_TYPE panel) const;

    // --- Offers and boxes
    int timesBought(const SevenDayOfferRow& offer) const;
    bool isSoldOut(const SevenDayOfferRow& offer) const { return timesBought(offer) >= offer.limit; }
    /// For an index of the event's box list, from 1.
    GiftState boxState(int index) const;

    // --- Dots
    /// Whether a task of this page can be claimed.
    bool checkTaskState(int day, TAB_TYPE panel) const;
    /// The day's pages for which that holds.
    int getDayNum(int day) const;
    /// All such pages, and the boxes that wait; 0 for an event that doesn't exist.
    int getTotalNum() const;
};

/// A count-down of days: "2d 03:05:09".
std::string getAtvTimerStr(double seconds);
/// The seconds from now until so many have passed since midnight in the device's time zone.
double getAgingTime(int duration_time);
