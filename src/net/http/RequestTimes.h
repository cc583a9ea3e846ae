#pragma once

#include "base/ByName.h"
#include "base/Data.h"

/// Measures how long the server took for each action; later requests report the times.
class RequestTimes {
public:
    static constexpr int mostAtOnce = 10;

    /// `now` is in milliseconds of any steady clock. A second request of a pending action keeps the first
    /// start.
    void begin(const std::string& action, double now);
    void end(const std::string& action, double now);
    /// Returns up to `mostAtOnce` finished actions with their milliseconds, and forgets them.
    Data take();

private:
    struct Times {
        double begin;
        double end = 0;
    };
    ByName<Times> times_;
};
