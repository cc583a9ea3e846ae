#pragma once

#include "base/Record.h"

#include <map>
#include <string>
#include <vector>

/// The goods of the day.
struct DailyShop {
    std::vector<int> list;  ///< rows of `dailyShop`, in the order of their places
    /// By good and way to pay; above 0: bought since the goods have changed.
    std::map<std::string, std::map<std::string, int>> buy_arr;
    double next_ref_time = 0;  ///< other goods come at this server time
    int free_reset = 0;        ///< refreshes used since the last change
};
template <>
Fields<DailyShop> fieldsOf();
