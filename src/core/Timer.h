#pragma once

#include "base/Data.h"
#include "base/Signal.h"
#include "core/Services.h"

#include <limits>
#include <map>
#include <memory>
#include <string>

/// Count-downs by name. They follow real time, also while the game is in the background, and end with the
/// session.
///
///     gTimer->start("LORD_STAMINA", {.count = 120}, scope(), [this](const Timer::Tick& tick) { … });
class Timer {
public:
    static constexpr double forever = std::numeric_limits<double>::infinity();

    struct Options {
        double count = forever;
        double interval = 1;      ///< seconds between two ticks
        bool endsAtZero = false;  ///< removes the timer at 0; otherwise it waits there for a new count
    };
    struct Tick {
        std::string name;
        double counts;  ///< the count left after this tick; 0 is reported once
        double total;
        double elapsed;  ///< seconds since the tick before; more than an interval after a long frame
    };
    using Listener = std::function<void(const Tick&)>;

    void init();

    /// Starts a timer, replacing a running one of this name. The first tick comes after one interval.
    void start(const std::string& name, Options options);
    void start(const std::string& name, Options options, const Scope& owner, Listener listener);
    void stop(const std::string& name) { timers_.erase(name); }
    bool isRunning(const std::string& name) const { return timers_.contains(name); }

    /// For a timer that is not running, the setters below do nothing and the getters return 0 or null.
    void setCountDown(const std::string& name, double count);
    double getCountDown(const std::string& name) const;
    void setTotalCount(const std::string& name, double total);
    double getTotalCount(const std::string& name) const;
    void setUserData(const std::string& name, Data data);
    Data getUserData(const std::string& name) const;

    /// Listens to the ticks of whichever timer runs under the name, now or later.
    void addEventListener(const std::string& name, const Scope& owner, Listener listener);
    /// Returns a name that no running timer has.
    std::string getRandomTimerID();

private:
    struct Running {
        Options options;
        double total;
        double due;
        double lastTick;
        bool isOver = false;  ///< the tick at 0 has been sent
        Data userData;
        Signal<const Tick&> started;
    };

    Running* find(const std::string& name) const;
    void pass();
    void tick(const std::string& name, const std::shared_ptr<Running>& timer, double now);

    std::map<std::string, std::shared_ptr<Running>> timers_;
    std::map<std::string, Signal<const Tick&>> listeners_;
    int lastId_ = 0;
    Scope scope_;
};

inline constexpr Service<Timer> gTimer;
