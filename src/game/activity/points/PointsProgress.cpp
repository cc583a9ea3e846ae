#include "game/activity/points/PointsProgress.h"

/// A segment shows the points as a share of its own threshold, not of the way from the one before. It stays
/// empty for who stands exactly on that one.
PointsProgress::PointsProgress(double scores, const PointsPeriodRow& period) {
    double reached = 0;
    for (int phase = 1; phase <= PointsPeriodRow::phases; ++phase) {
        const double target = period.targetOf(phase);
        float& share = shares[phase - 1];
        if (target > scores) {
            share = scores > reached ? float(scores / target) : 0;
            needed = target - scores;
            return;
        }
        share = 1;
        reached = target;
    }
}
