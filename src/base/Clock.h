#pragma once

#include <atomic>

/// Where the time comes from. The program has the machine's clock, a test one that it moves by hand.
class Clock {
public:
    virtual ~Clock() = default;

    /// Seconds since the epoch, with milliseconds as a fraction. The player can set this clock.
    virtual double now() const = 0;

    /// Seconds since some fixed moment. Never jumps and goes on while the device sleeps.
    virtual double steady() const = 0;
};

class SystemClock final : public Clock {
public:
    double now() const override;
    double steady() const override;
};

/// Stands still until somebody moves it. Any thread may read it meanwhile.
class ManualClock final : public Clock {
public:
    explicit ManualClock(double now = 1'500'000'000) : now_(now) {}

    double now() const override { return now_; }
    double steady() const override { return steady_; }

    void pass(double seconds) { now_ += seconds, steady_ += seconds; }
    /// The player sets the clock of the device; the steady clock doesn't notice.
    void setNow(double now) { now_ = now; }

private:
    std::atomic<double> now_;
    std::atomic<double> steady_ = 0;
};
