/*
 * Adds up a month card's daily rewards over its days, with the diamonds kept apart from the other
 * items.
 */
#include "game/gifts/newserver/MonthCardSums.h"

MonthCardSums::MonthCardSums(const MonthCardProduct& product)
    : diamonds(product.diamond + product.usual_giving_diamond) {
    constexpr double day = 86400;
    // A part of a day is cut off: 2592000 seconds give 30.
    days = int(product.duration_time / day);
    for (const auto& [code, count] : dailyRewardOf(product)) {
        if (code == "D")
            diamonds += count * days;
        else
            items.emplace_back(code, count * days);
    }
}

Amounts<double> dailyRewardOf(const MonthCardProduct& product) {
    Amounts<double> sorted;
    // The outer loop sets the order, and a code missing from reward_sort is left out.
    for (const std::string& wanted : product.reward_sort)
        for (const auto& [code, count] : product.item)
            if (code == wanted) sorted.emplace_back(code, count);
    return sorted;
}
