#pragma once

#include <cstdint>
#include <string>
#include <string_view>

// Durations and moments as the player reads them. Moments are server seconds since the epoch; dates are those
// of the edition's time zone.

enum class TimeForm {
    Duration,   ///< "27:05:09": the hours run on
    Date,       ///< "2017-01-05"
    Moment,     ///< "2017-01-05 20:00:00"
    TimeOfDay,  ///< "20:00:00"
    Minutes,    ///< "02:59"
};
/// Mails write dates with "/".
std::string getTimeString(double seconds, TimeForm form = TimeForm::Duration,
                          std::string_view dateSeparator = "-");

/// For waits that may last days: "2d 03:05:09".
std::string getShortTimeString(double seconds);
/// How long ago something was: "5 minutes ago".
std::string changeTimeFormat(double secondsAgo);

/// The moment that a config table writes as "2017-01-05 00:00:00". Another text is an error in the log, and
/// 0.
std::int64_t changeTimeToSec(std::string_view text);
/// The stamp of a message whose way to the server and back is measured: milliseconds, beginning anew every 49
/// days.
std::uint32_t formatMillTime(double seconds);
/// Whole days from now until the end, 0 when it is past.
int checkTimeDifferDay(double end, double now);
