/*
 * Shifts the time by the fixed offset and then reckons as if in UTC, so neither the device's time
 * zone nor summer time plays a part. `text` formats what `at` has split, and `seconds` reverses
 * it, losing only the fraction.
 */
#include "base/Calendar.h"

#include <array>
#include <charconv>
#include <chrono>
#include <cmath>
#include <cstdio>

using namespace std::chrono;

Calendar::Moment Calendar::at(double time) const {
    // Rounds down, not towards zero: -0.5 with no offset is 23:59:59 on the last day of 1969.
    const sys_seconds moment{std::chrono::seconds(static_cast<std::int64_t>(std::floor(time)) + offset_)};
    const auto midnight = floor<days>(moment);
    const year_month_day date(midnight);
    const hh_mm_ss clock(moment - midnight);
    return {static_cast<int>(date.year()),
            static_cast<int>(static_cast<unsigned>(date.month())),
            static_cast<int>(static_cast<unsigned>(date.day())),
            static_cast<int>(clock.hours().count()),
            static_cast<int>(clock.minutes().count()),
            static_cast<int>(clock.seconds().count())};
}

std::string Calendar::text(double time) const {
    const Moment m = at(time);
    std::array<char, 80> buffer;
    const int size = std::snprintf(buffer.data(), buffer.size(), "%04d-%02d-%02d %02d:%02d:%02d", m.year,
                                   m.month, m.day, m.hour, m.minute, m.second);
    return {buffer.data(), static_cast<std::size_t>(size)};
}

std::optional<std::int64_t> Calendar::seconds(std::string_view text) const {
    // What has to follow each of the first five numbers; the sixth ends the text.
    constexpr std::string_view separators = "-- ::";
    std::array<int, 6> numbers{};
    const char* at = text.data();
    const char* const end = at + text.size();
    for (std::size_t i = 0; i < numbers.size(); ++i) {
        const auto [next, error] = std::from_chars(at, end, numbers[i]);
        // `from_chars` reads a minus sign, so "2017--1-05" would otherwise pass with month -1.
        if (error != std::errc{} || numbers[i] < 0) return std::nullopt;
        at = next;
        if (i < separators.size() && (at == end || *at++ != separators[i])) return std::nullopt;
    }
    const auto [y, month, day, hour, minute, second] = numbers;
    const auto date = year(y) / month / day;
    // Refuses trailing characters and days such as 30 February. Leading zeros are not required.
    if (at != end || !date.ok() || hour > 23 || minute > 59 || second > 59) return std::nullopt;
    const auto midnight = sys_seconds(sys_days(date)).time_since_epoch().count();
    return midnight + hour * 3600 + minute * 60 + second - offset_;
}
