/*
 * Decides for each code whether a count or a booking is newer than what is known. Within an answer
 * both go by its time, otherwise by latest(). Doubtful cases lead to one RequestCounts.
 */
#include "net/http/NewestCounts.h"

#include "base/Guard.h"
#include "core/messages/Questions.h"
#include "engine/Engine.h"
#include "net/NetMessages.h"
#include "net/NetworkRun.h"

#include <algorithm>
#include <utility>

void NewestCounts::bookAsOf(std::optional<AnswerTime> answer, const std::function<void()>& book) {
    // The former time is put back afterwards, so a late booking may run while another answer is
    // being taken.
    const auto taken = std::exchange(answerTime_, answer);
    guarded("a late booking", [&] { book(); });
    answerTime_ = taken;
}

bool NewestCounts::noteCount(const std::string& code) {
    Times& times = times_[code];
    const AnswerTime time = answerTime_.value_or(latest());
    // Unclear if the request went out before a push, or if the count is older than a booking: told
    // at 10 and booked at 12, a count of 11 lacks the goods.
    const bool isUnclear = time.request < times.pushed || (times.told <= time && time < times.booked);
    if (isUnclear) askAnew();
    if (isUnclear || time < times.told) return false;
    times.told = time;
    times.pushed = answerTime_ ? 0 : time.request;
    return true;
}

bool NewestCounts::noteBooking(const std::string& code) {
    Times& times = times_[code];
    const AnswerTime time = answerTime_.value_or(latest());
    if (time.request < times.pushed) askAnew();
    if (time < times.told) return false;
    // Goods are booked even if a push makes it unclear whether they were counted; the new question
    // settles it.
    times.booked = std::max(times.booked, time);
    return true;
}

AnswerTime NewestCounts::latest() const { return {newestTime_, gNetworkRun->requests}; }

void NewestCounts::beginAnswer(AnswerTime time) {
    answerTime_ = time;
    newestTime_ = std::max(newestTime_, time.time);
}

void NewestCounts::askAnew() {
    if (std::exchange(isAsking_, true)) return;
    engine().after(scope_, 0, [this] {
        isAsking_ = false;
        tell(RequestCounts{});
    });
}
