#pragma once

#include <string>

/// Opens the dialog that explains a month card and sells it.
struct MonthCardOffer {
    std::string Android_id;
    double diamond = 0;        ///< that the purchase brings
    double D_daily = 0;        ///< diamonds of each day
    double duration_time = 0;  ///< seconds
};
