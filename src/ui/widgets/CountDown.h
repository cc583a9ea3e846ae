#pragma once

#include "base/Scoped.h"

#include <string>

class Bar;
class Label;

/// How a count-down shows whole days.
enum class CountDownDays {
    AsHours,  ///< "51:05:09"
    IfAny,    ///< "2d 03:05:09", and "03:05:09" on the last day
    Always,   ///< "0d 03:05:09"
};

struct CountDownOptions {
    CountDownDays days = CountDownDays::AsHours;
    std::string textKey;  ///< a text that takes the time as {1}; empty: the time alone
    std::string caption;  ///< finished text in front of the time, set off by a space
    double start = 0;     ///< where the bar is empty; at the end it is full
    Weak<Bar> bar;        ///< shows the share that has passed
    Scoped<> ended;       ///< called once, a moment after the end; also when that lay in the past already
};

/// Shows in a label how long it is until a moment on the server's clock, and stops at 0. It goes on while the
/// label is hidden and ends with it. Another call for the same label replaces the count-down.
///
///     countDownTo(page_->part<Label>("timeLeft"), shop.next_ref_time, {.ended = {scope(), [this] { load();
///     }}});
///     countDownTo(row.part<Label>("labelDes"), jail.endTime,
///                 {.start = jail.startTime, .bar = row.part<Bar>("LoadingBar")});
void countDownTo(Label& label, double end, CountDownOptions options = {});

/// Ends the label's count-down without `ended`; the text stays.
void stopCountDown(Label& label);
