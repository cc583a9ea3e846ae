/*
 * Runs named count-downs on the steady clock. A repeating engine callback and the return to the
 * foreground both lead to `pass`, which collects the due timers and hands them to `tick`. That
 * lowers the count, then tells the listeners of this run and after them those registered under the
 * name. A late pass makes up for all missed intervals in a single tick.
 */
#include "core/Timer.h"

#include "base/Clock.h"
#include "base/Guard.h"
#include "base/Text.h"
#include "engine/Engine.h"
#include "engine/device/Phone.h"

#include <algorithm>
#include <cmath>
#include <vector>

namespace {

/// One that fails keeps no other from hearing the tick.
Timer::Listener guardedOne(const std::string& name, Timer::Listener listener) {
    return [name, listener = std::move(listener)](const Timer::Tick& tick) {
        guarded("timer " + name, [&] { listener(tick); });
    };
}

}  // namespace

void Timer::init() {
    engine().every(scope_, 0, [this] { pass(); });
    // Whoever comes back to a screen finds the counts of now.
    engine().machine().phone.listen(
        scope_, Phone::toForeground, [this](const std::string&) { pass(); }, Phone::timersNext);
}

void Timer::start(const std::string& name, Options options) {
    const double now = engine().clock().steady();
    // A new object rather than a reset: listeners connected to the earlier run go with it, while
    // those in `listeners_` stay.
    timers_[name] = std::make_shared<Running>(
        Running{.options = options, .total = options.count, .due = now + options.interval, .lastTick = now});
}

void Timer::start(const std::string& name, Options options, const Scope& owner, Listener listener) {
    start(name, options);
    timers_[name]->started.connect(owner, guardedOne(name, std::move(listener)));
}

void Timer::addEventListener(const std::string& name, const Scope& owner, Listener listener) {
    listeners_[name].connect(owner, guardedOne(name, std::move(listener)));
}

Timer::Running* Timer::find(const std::string& name) const {
    const auto found = timers_.find(name);
    return found == timers_.end() ? nullptr : found->second.get();
}

void Timer::setCountDown(const std::string& name, double count) {
    // Clearing `isOver` wakes a timer that was waiting at 0; its total stays as it was.
    if (Running* timer = find(name)) timer->options.count = count, timer->isOver = false;
}
double Timer::getCountDown(const std::string& name) const {
    const Running* timer = find(name);
    return timer ? timer->options.count : 0;
}
void Timer::setTotalCount(const std::string& name, double total) {
    if (Running* timer = find(name)) timer->total = total;
}
double Timer::getTotalCount(const std::string& name) const {
    const Running* timer = find(name);
    return timer ? timer->total : 0;
}
void Timer::setUserData(const std::string& name, Data data) {
    if (Running* timer = find(name)) timer->userData = std::move(data);
}
Data Timer::getUserData(const std::string& name) const {
    const Running* timer = find(name);
    return timer ? timer->userData : Data();
}

std::string Timer::getRandomTimerID() {
    std::string name;
    // The counter moves on with each try, so two calls differ even if no timer was started in
    // between.
    do name = text::of("timer_", ++lastId_);
    while (isRunning(name));
    return name;
}

void Timer::pass() {
    const double now = engine().clock().steady();
    // Listeners may start or stop timers, which changes the map, so the loop below runs on copies.
    // The shared pointer keeps a timer alive through its own tick.
    std::vector<std::pair<std::string, std::shared_ptr<Running>>> due;
    for (const auto& entry : timers_)
        if (entry.second->due <= now) due.push_back(entry);
    for (const auto& [name, timer] : due)
        if (find(name) == timer.get()) tick(name, timer, now);  // a listener may have ended it
}

void Timer::tick(const std::string& name, const std::shared_ptr<Running>& timer, double now) {
    // With due 10, interval 1 and now 13.5 this is 1 + 3 = 4, and due moves to 14. The interval
    // must be above 0.
    const double passed = 1 + std::floor((now - timer->due) / timer->options.interval);
    timer->due += passed * timer->options.interval;
    const double elapsed = now - std::exchange(timer->lastTick, now);
    // The times above move on even while the timer waits at 0, so a new count isn't charged for
    // the wait.
    if (timer->isOver) return;

    double& count = timer->options.count;
    // Infinity less any number of ticks stays infinity, so a `forever` timer doesn't end here.
    count = std::max(0.0, count - passed);
    timer->isOver = count == 0;
    const Tick tick{name, count, timer->total, elapsed};
    timer->started(tick);
    if (const auto listeners = listeners_.find(name); listeners != listeners_.end()) listeners->second(tick);
    // A listener may have set a new count, which clears `isOver`, or started another timer under
    // this name; neither may be removed.
    if (timer->options.endsAtZero && timer->isOver && find(name) == timer.get()) stop(name);
}
