#pragma once

#include "core/Services.h"

#include <optional>

/// The server's time. Between two answers it runs on the steady clock, so changing the device's clock has no
/// effect.
class ServerClock {
public:
    void resetServerTime(double serverTime);
    /// Seconds since the epoch, with a fraction. Until the server's first answer this is the device's time.
    double getServerTime() const;

private:
    std::optional<double> ahead_;  ///< server time minus the steady clock
};

inline constexpr Service<ServerClock> gServerClock;

inline double getServerTime() { return gServerClock->getServerTime(); }
