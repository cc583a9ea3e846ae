#pragma once

#include <cstdint>

namespace localserver {

// The server's day runs from midnight to midnight in the machine's time zone. Times are seconds since the
// epoch.

/// The number of the day; the next day has the next number.
std::int64_t dayOf(double time);
/// The midnight at which this day begins.
std::int64_t startOfDay(std::int64_t day);
inline std::int64_t nextMidnight(double time) { return startOfDay(dayOf(time) + 1); }

}  // namespace localserver
