#include "localserver/state/Day.h"

#include <chrono>
#include <ctime>

namespace localserver {

using namespace std::chrono;

std::int64_t dayOf(double time) {
    const auto moment = static_cast<std::time_t>(time);
    std::tm local{};
    ::localtime_r(&moment, &local);
    return floor<days>(seconds(moment + local.tm_gmtoff)).count();
}

std::int64_t startOfDay(std::int64_t day) {
    // `mktime` carries a day of the month that is too large into months and years, and knows summer time.
    std::tm local{};
    local.tm_year = 70;
    local.tm_mday = 1 + static_cast<int>(day);
    local.tm_isdst = -1;
    return std::mktime(&local);
}

}  // namespace localserver
