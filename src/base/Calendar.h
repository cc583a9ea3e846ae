#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

/// Turns seconds since the epoch into dates of one time zone and back.
class Calendar {
public:
    struct Moment {
        int year = 1970, month = 1, day = 1;
        int hour = 0, minute = 0, second = 0;
        friend bool operator==(const Moment&, const Moment&) = default;
    };

    explicit Calendar(int secondsEastOfGreenwich = 0) : offset_(secondsEastOfGreenwich) {}

    Moment at(double seconds) const;
    /// "2017-01-05 00:00:00", as the config tables write it.
    std::string text(double seconds) const;
    /// Nothing when it is no such text or no day of the calendar.
    std::optional<std::int64_t> seconds(std::string_view text) const;

private:
    int offset_;
};
