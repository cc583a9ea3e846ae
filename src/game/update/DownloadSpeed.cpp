/*
 * Adds up bytes until a piece is large enough, then gives its speed and starts the next piece.
 */
#include "game/update/DownloadSpeed.h"

#include <cmath>
#include <utility>

std::optional<double> DownloadSpeed::take(double bytes, double now) {
    constexpr double kilobyte = 1024, least = 64 * kilobyte;
    bytes_ += bytes;
    // The first call starts the clock, so its own bytes count from that moment.
    if (!since_) since_ = now;
    if (bytes_ < least) return {};
    const double size = std::exchange(bytes_, 0) / kilobyte;
    const double elapsed = now - *std::exchange(since_, now);
    // A piece that is complete within one instant has no speed and is dropped.
    if (elapsed <= 0) return {};
    // Rounds to two decimals: 128 KB in 3 seconds give 42.67.
    return std::round(size / elapsed * 100) / 100;
}
