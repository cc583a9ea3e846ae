#pragma once

#include <map>
#include <optional>
#include <string>

/// Counts by the kinds of traps.
using TrapCounts = std::map<std::string, int>;

/// Traps that are being built or repaired.
struct TrapWork {
    double start_time = 0;  ///< on the server's clock
    double end_time = 0;
    double total_time = 0;
    int num = 0;
    std::optional<TrapCounts> traps_list;
};

/// One of the wall's figures, with the most that it can be.
struct WallFigure {
    double value = 0;
    double limit = 0;

    bool isFull() const { return value >= limit; }
};
