/*
 * Turns seconds into the texts that players read, and config dates back into seconds. Moments and
 * dates go through a Calendar set to the edition's time zone, while durations are plain divisions
 * by the unit constants. The compound forms call getTimeString again for their parts.
 */
#include "core/language/TimeTexts.h"

#include "base/Calendar.h"
#include "base/Log.h"
#include "core/Edition.h"
#include "core/language/LangManager.h"

#include <algorithm>
#include <array>
#include <cmath>

namespace {

constexpr int minute = 60, hour = 60 * minute, day = 24 * hour;

// The edition gives its zone in hours, the calendar takes seconds.
Calendar calendar() { return Calendar(gEdition->timeZone * hour); }

std::string padded(std::int64_t number) { return text::of(number < 10 ? "0" : "", number); }

}  // namespace

std::string getTimeString(double seconds, TimeForm form, std::string_view dateSeparator) {
    // Negative input counts as 0 and fractions are cut off: 179.9 reads "02:59" as Minutes.
    const auto whole = static_cast<std::int64_t>(std::floor(std::max(0.0, seconds)));
    switch (form) {
        case TimeForm::Minutes:
            // Minutes don't roll over into hours: 3600 gives "60:00". Duration therefore passes on
            // just the remainder below an hour.
            return text::of(padded(whole / minute), ":", padded(whole % minute));
        case TimeForm::Duration:
            return text::of(padded(whole / hour), ":", getTimeString(whole % hour, TimeForm::Minutes));
        case TimeForm::TimeOfDay:
            // In "2017-01-05 20:00:00" the date fills characters 0 to 9 and the time starts at 11.
            return calendar().text(seconds).substr(11);
        case TimeForm::Date:
            return text::replaced(calendar().text(seconds).substr(0, 10), "-", dateSeparator);
        case TimeForm::Moment:
            return getTimeString(seconds, TimeForm::Date, dateSeparator) + " " +
                   getTimeString(seconds, TimeForm::TimeOfDay);
    }
    return {};
}

std::string getShortTimeString(double seconds) {
    const int days = checkTimeDifferDay(seconds, 0);
    // 183909 seconds are 2 days and 11109 seconds, so "03:05:09" follows the day text; below one
    // day that text is left out.
    return (days ? _T("word_timeTips8", days).text : "") + getTimeString(seconds - double(days) * day);
}

std::string changeTimeFormat(double secondsAgo) {
    struct Unit {
        int seconds;
        const char* key;
    };
    constexpr std::array<Unit, 4> units{{{day, "word_timeTips3"},
                                         {hour, "island_hoursAgo"},
                                         {minute, "word_timeTips1"},
                                         {1, "company_second_time"}}};
    // Units run from large to small, so the first that fits is the largest. The search stops short
    // of the last one, which makes seconds the fallback: 7200 gives 2 hours, 0.5 gives 0 seconds.
    const auto unit = std::find_if(units.begin(), units.end() - 1,
                                   [&](const Unit& unit) { return secondsAgo >= unit.seconds; });
    return _T(unit->key, static_cast<std::int64_t>(std::max(0.0, secondsAgo) / unit->seconds)).text;
}

std::int64_t changeTimeToSec(std::string_view text) {
    if (const auto seconds = calendar().seconds(text)) return *seconds;
    log::error("no date: ", text);
    return 0;
}

std::uint32_t formatMillTime(double seconds) {
    constexpr double turn = 4294967295;  // as the server reckons, too
    // Adding 0.5 before the floor rounds to the nearest millisecond; the remainder stays below
    // `turn` and so fits into 32 bits.
    return static_cast<std::uint32_t>(std::fmod(std::floor(seconds * 1000 + 0.5), turn));
}

int checkTimeDifferDay(double end, double now) { return static_cast<int>(std::max(0.0, end - now) / day); }
