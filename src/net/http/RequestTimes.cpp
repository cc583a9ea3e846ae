/*
 * Keeps a start and an end for each action, where an end of 0 means that the answer is still
 * awaited. begin() leaves an existing entry alone, so a retry is measured from the first attempt.
 */
#include "net/http/RequestTimes.h"

#include "base/Log.h"

#include <cmath>

void RequestTimes::begin(const std::string& action, double now) { times_.try_emplace(action, Times{now}); }

void RequestTimes::end(const std::string& action, double now) {
    if (const auto found = times_.find(action); found != times_.end()) found->second.end = now;
    std::string waiting;
    for (const auto& [name, times] : times_)
        if (times.end == 0) waiting += " " + name;
    if (!waiting.empty()) log::info("no answer yet to", waiting);
}

Data RequestTimes::take() {
    Data taken = Data::map();
    std::erase_if(times_, [&](const auto& entry) {
        const auto& [action, times] = entry;
        // Pending actions stay, and so do finished ones beyond the limit: of 12 finished, 10 go
        // now and 2 with a later call.
        if (times.end == 0 || taken.size() == mostAtOnce) return false;
        taken.set(action, std::llround(times.end - times.begin));
        return true;
    });
    return taken;
}
