#pragma once

#include "base/ByName.h"
#include "base/Scope.h"
#include "net/http/AnswerTime.h"

#include <functional>
#include <optional>
#include <string>

/// Knows which count of an item or a currency is the newest. Answers can overtake each other, so what tells a
/// count or books goods onto it goes by the time of its answer. What has none, like a push of the gate, is
/// newer than every answer so far; what is still under way then may have it or not, and leads to a new
/// question.
class NewestCounts {
public:
    /// Of the answer that is being taken, if there is one.
    std::optional<AnswerTime> answerTime() const { return answerTime_; }
    /// Books goods that the player had to see first, as of the answer that has brought them:
    ///
    ///     [=, answer = gNetwork->counts.answerTime()] {
    ///         gNetwork->counts.bookAsOf(answer, [&] { give(card); });
    ///     }
    void bookAsOf(std::optional<AnswerTime> answer, const std::function<void()>& book);

    // --- For whoever keeps a count
    /// Notes that a count is told; false if it isn't the newest. One that lacks what has been booked
    /// meanwhile isn't; then all counts are asked for anew.
    bool noteCount(const std::string& code);
    /// Notes that goods are booked; false if a newer count has them already.
    bool noteBooking(const std::string& code);

    // --- For the network
    /// Later than every answer so far.
    AnswerTime latest() const;
    void beginAnswer(AnswerTime time);
    void endAnswer() { answerTime_.reset(); }

private:
    struct Times {
        AnswerTime told, booked;
        int pushed = 0;  ///< the first request after a count without a time; 0 once an answer has told one
    };

    /// Once, when all that has arrived is taken.
    void askAnew();

    std::optional<AnswerTime> answerTime_;
    double newestTime_ = 0;  ///< the server's, of all answers
    ByName<Times> times_;    ///< by item or currency
    bool isAsking_ = false;
    Scope scope_;
};
