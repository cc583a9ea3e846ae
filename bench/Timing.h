#pragma once

#include <algorithm>
#include <chrono>
#include <functional>
#include <vector>

/// The fastest of some runs, in milliseconds, which other work on the machine disturbs least. `between` runs
/// before each and does not count.
inline double timeOf(const std::function<void()>& between, const std::function<void()>& work) {
    std::vector<double> times;
    for (int run = 0; run < 25; ++run) {
        between();
        const auto start = std::chrono::steady_clock::now();
        work();
        times.push_back(
            std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start).count());
    }
    return std::ranges::min(times);
}
