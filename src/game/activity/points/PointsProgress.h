#pragma once

#include "game/activity/points/PointsTables.h"

#include <array>

/// How far a player's points have brought him in a period.
struct PointsProgress {
    double needed = 0;                                    ///< points for the next threshold; 0 after the last
    std::array<float, PointsPeriodRow::phases> shares{};  ///< of the bar's segments that are full

    PointsProgress(double scores, const PointsPeriodRow& period);
};
