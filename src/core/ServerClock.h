#pragma once

#include "core/Services.h"

#include <optional>

/// What time it is on the server. Counts on steadily between two answers, whatever the player does to the
/// clock of the device.
class ServerClock {
public:
    void resetServerTime(double serverTime);
    /// Seconds since the epoch, with a fraction. The clock of the device before the server has been heard.
    double getServerTime() const;

private:
    std::optional<double> ahead_;  ///< of the steady clock
};

inline constexpr Service<ServerClock> gServerClock;

inline double getServerTime() { return gServerClock->getServerTime(); }
