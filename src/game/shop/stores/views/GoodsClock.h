#pragma once

#include "core/ServerClock.h"
#include "ui/widgets/CountDown.h"

#include <utility>

/// Counts down to the next goods of a store, or to the end of a sale, and asks for them anew then. When two
/// answers in a row come with a time that has passed, the store is not asked again.
class GoodsClock {
public:
    void start(Label& label, double end, const Scoped<>& fetch) {
        const bool isLate = end <= getServerTime();
        const bool isStalled = std::exchange(isLate_, isLate) && isLate;
        countDownTo(label, end, {.ended = isStalled ? Scoped<>{} : fetch});
    }

private:
    bool isLate_ = false;
};
