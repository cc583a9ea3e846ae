/*
 * Reads the wall clock, cut to whole milliseconds, and a clock that setting the time doesn't move,
 * both as seconds in a double. The two have different starting points and can't be compared.
 */
#include "base/Clock.h"

#include <chrono>
#include <ctime>

double SystemClock::now() const {
    using namespace std::chrono;
    return static_cast<double>(duration_cast<milliseconds>(system_clock::now().time_since_epoch()).count()) /
           1000;
}

double SystemClock::steady() const {
#ifdef CLOCK_BOOTTIME  // the only one that counts the time asleep
    timespec time{};
    clock_gettime(CLOCK_BOOTTIME, &time);
    return static_cast<double>(time.tv_sec) + static_cast<double>(time.tv_nsec) * 1e-9;
#else
    using namespace std::chrono;
    return duration<double>(steady_clock::now().time_since_epoch()).count();
#endif
}
