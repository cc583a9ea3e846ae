/*
 * Turns an end time on the server's clock into the seconds that a named timer of `gTimer` counts
 * down.
 */
#include "game/general/JobTimer.h"

#include "core/ServerClock.h"
#include "core/Timer.h"

#include <algorithm>

void startJobTimer(const JobTimer& job, const Scope& owner, std::function<void()> ended) {
    const double left = job.endTime - getServerTime();
    if (left <= 0) return gTimer->stop(job.name);
    gTimer->start(job.name, {.count = left, .endsAtZero = true}, owner,
                  [ended = std::move(ended)](const Timer::Tick& tick) {
                      if (tick.counts > 0) return;
                      gTimer->stop(tick.name);
                      if (ended) ended();
                  });
    // With 60 seconds left of a total of 100, the full bar stands for 100.
    if (job.total > left) gTimer->setTotalCount(job.name, job.total);
}

void hurryJobTimer(const std::string& name, double endTime) {
    gTimer->setCountDown(name, std::max(0.0, endTime - getServerTime()));
}
