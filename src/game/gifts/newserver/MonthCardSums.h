#pragma once

#include "game/activity/ActivityRecords.h"

/// What it brings each day, in the order of the screen.
Amounts<double> dailyRewardOf(const MonthCardProduct& product);

/// What a month card brings over its whole time, with the diamonds of the purchase.
struct MonthCardSums {
    int days = 0;
    double diamonds = 0;
    Amounts<double> items;  ///< all else, in the same order

    explicit MonthCardSums(const MonthCardProduct& product);
};
