#pragma once

#include <cstdint>
#include <string>
#include <string_view>

// Durations and moments as the player reads them. Moments are server seconds since the epoch; dates are those
// of the edition's time zone.

enum class TimeForm {
    Duration,   ///< "27:05:09": the hours may exceed 24
    Date,       ///< "2017-01-05"
    Moment,     ///< "2017-01-05 20:00:00"
    TimeOfDay,  ///< "20:00:00"
    Minutes,    ///< "02:59"
};
/// Formats a duration or a moment. Mails pass "/" as the separator.
std::string getTimeString(double seconds, TimeForm form = TimeForm::Duration,
                          std::string_view dateSeparator = "-");

/// Formats a duration that may last days: "2d 03:05:09".
std::string getShortTimeString(double seconds);
/// How long ago something was: "5m ago".
std::string changeTimeFormat(double secondsAgo);

/// Parses a moment that a config table writes as "2017-01-05 00:00:00". Any other text logs an error and
/// gives 0.
std::int64_t changeTimeToSec(std::string_view text);
/// The time stamp for measuring a message's round trip: milliseconds, wrapping around every 49 days.
std::uint32_t formatMillTime(double seconds);
/// Whole days from now until the end, 0 when it is past.
int checkTimeDifferDay(double end, double now);
