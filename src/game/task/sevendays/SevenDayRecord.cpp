/*
 * Answers from one event's record what its tasks, offers and boxes allow now. The stored ends on
 * the server's clock give the running count-downs, while the times as of the day's begin settle
 * the event's day and whether it exists. A task's day, claim and progress decide whether it can be
 * claimed. The counts for the dots build on that, from page to day to event. Nothing here changes
 * the record.
 */
#include "game/task/sevendays/SevenDayRecord.h"

#include "core/ServerClock.h"
#include "core/language/LangManager.h"
#include "core/language/TimeTexts.h"

#include <algorithm>
#include <cmath>
#include <ctime>

namespace {

constexpr int minute = 60, hour = 60 * minute, wholeDay = 24 * hour;
/// Seven days of tasks and two for the last claims. An event that closes later has not begun.
constexpr double longestLife = 9 * wholeDay;

// Rounds up, so that 0 comes only once the end is reached: 0.2 seconds left still count as 1. An
// end that has passed, or was never set, gives 0.
double secondsUntil(double end) { return std::max(0.0, std::ceil(end - getServerTime())); }

}  // namespace

// --- Time

bool SevenDayRecord::bolAtvExist() const {
    return atDayBegin.close_time > 0 && atDayBegin.close_time <= longestLife;
}

bool SevenDayRecord::bolAtvClose() const {
    return !bolAtvExist() || atDayBegin.reside_time <= 0 || resideTime() <= 0;
}

int SevenDayRecord::getAtvDay() const {
    // With 6.5 days left the tab is 7 - 6 = 1, with half a day left it is 7. The clamp keeps a
    // full 7 days at tab 1 and a time that has run out at tab 7. For flag 2 tab 1 is day 8.
    const double tab = sevenDay::days - std::floor(atDayBegin.reside_time / wholeDay);
    return sevenDay::dayOf(flag, int(std::clamp<double>(tab, 1, sevenDay::days)));
}

double SevenDayRecord::resideTime() const { return secondsUntil(resideEnd); }

double SevenDayRecord::closeTime() const { return secondsUntil(closeEnd); }

std::string getAtvTimerStr(double seconds) {
    return text::of(std::floor(seconds / wholeDay), _T("day_tips"), " ",
                    getTimeString(std::fmod(seconds, wholeDay)));
}

double getAgingTime(int duration_time) {
    const auto now = static_cast<std::time_t>(getServerTime());
    std::tm local{};
    ::localtime_r(&now, &local);
    // At 10:00:00 a duration of 86400 leaves 86400 - 36000 = 50400. The result is negative once
    // that time of day has passed.
    return duration_time - (local.tm_hour * hour + local.tm_min * minute + local.tm_sec);
}

// --- Tasks

SevenDayRecord::Task SevenDayRecord::taskOf(const SevenDayTaskRow& row) const {
    const auto found = tasks.find(keyOf(row));
    return found == tasks.end() ? Task{} : found->second;
}

bool SevenDayRecord::checkTaskMatch(const SevenDayTaskRow& row) const {
    const Task task = taskOf(row);
    // While atv_day is 0 no task can be claimed, as days count from 1.
    return row.day <= atv_day && !task.isClaimed && row.isMetBy(task.state);
}

bool SevenDayRecord::hasEnded(const SevenDayTaskRow& row) const {
    // What is claimed or can be claimed has not ended, even after the event's time for tasks is
    // over.
    if (taskOf(row).isClaimed || checkTaskMatch(row)) return false;
    if (bolAtvClose()) return true;
    return (row.isLogin() || row.isRecharge()) && row.day != getAtvDay();
}

std::vector<const SevenDayTaskRow*> SevenDayRecord::getListedTasks(int day, TAB_TYPE panel) const {
    auto rows = sevenDay::getTaskCfgData(day, panel);
    // Stable, so that both parts keep the order by type and index.
    std::ranges::stable_partition(rows, [this](const auto* row) { return !taskOf(*row).isClaimed; });
    return rows;
}

// --- Offers and boxes

int SevenDayRecord::timesBought(const SevenDayOfferRow& offer) const {
    const auto found = purchases.find(keyOf(offer));
    return found == purchases.end() ? 0 : found->second;
}

GiftState SevenDayRecord::boxState(int index) const {
    if (openedBoxes.contains(index)) return GiftState::Taken;
    // The list counts from 0, the index from 1; an index outside the list throws.
    return sevenDay::getBoxList(flag).list.at(index - 1).point <= score ? GiftState::Claimable
                                                                        : GiftState::NotReached;
}

// --- Dots

bool SevenDayRecord::checkTaskState(int day, TAB_TYPE panel) const {
    return std::ranges::any_of(sevenDay::getTaskCfgData(day, panel),
                               [this](const auto* row) { return checkTaskMatch(*row); });
}

int SevenDayRecord::getDayNum(int day) const {
    // Counts pages, not tasks: two claimable tasks on one page add 1.
    return int(std::ranges::count_if(sevenDay::getPanels(day),
                                     [&](TAB_TYPE panel) { return checkTaskState(day, panel); }));
}

int SevenDayRecord::getTotalNum() const {
    if (!bolAtvExist()) return 0;
    int num = 0;
    for (int tab = 1; tab <= sevenDay::days; ++tab) num += getDayNum(sevenDay::dayOf(flag, tab));
    const int boxes = int(sevenDay::getBoxList(flag).list.size());
    for (int index = 1; index <= boxes; ++index) num += boxState(index) == GiftState::Claimable;
    return num;
}
