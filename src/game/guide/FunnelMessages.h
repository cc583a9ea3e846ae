#pragma once

/// Turns the statistics of a new player's first steps on or off.
struct SetNeedStatistics {
    bool isNeeded = false;
};
