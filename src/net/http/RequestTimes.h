#pragma once

#include "base/ByName.h"
#include "base/Data.h"

/// How long the server took for each action. The next requests tell it.
class RequestTimes {
public:
    static constexpr int mostAtOnce = 10;

    /// Milliseconds of any steady clock. A second request of the same action counts with the first.
    void begin(const std::string& action, double now);
    void end(const std::string& action, double now);
    /// Actions with their milliseconds, told once.
    Data take();

private:
    struct Times {
        double begin;
        double end = 0;
    };
    ByName<Times> times_;
};
