/*
 * Counts to a new number through a tagged sequence of ten calls and waits on the node.
 */
#include "engine/nodes/CountUp.h"

#include "base/Text.h"
#include "engine/nodes/Node.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace {

constexpr int steps = 10;
constexpr float stepTime = 0.025f;
constexpr int tag = 168;

std::string digitsOf(double number) {
    return text::of(static_cast<long long>(std::max(std::floor(number + 0.5), 0.0)));
}

}  // namespace

void CountUp::to(double number, bool atOnce) {
    if (!std::isfinite(number) || (number == number_ && !atOnce)) return;
    // The target is stored at once, so a count that is interrupted starts the next one from its
    // target, not from the digits shown last.
    const double start = std::exchange(number_, number);
    node_.stop(tag);
    show_(digitsOf(atOnce ? number : start));
    if (atOnce) return;

    std::vector<Action> counting;
    for (int step = 1; step <= steps; ++step) {
        // From 0 to 50 this shows 5, 10 and so on; the last step is exactly the target.
        const double now = start + (number - start) * step / steps;
        counting.push_back(act::call([this, now] { show_(digitsOf(now)); }));
        counting.push_back(act::wait(stepTime));
    }
    node_.run(act::sequence(std::move(counting)), tag);
}
