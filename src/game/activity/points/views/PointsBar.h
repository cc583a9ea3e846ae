#pragma once

#include "engine/nodes/Node.h"
#include "game/activity/points/PointsProgress.h"

#include <array>

class Bar;

/// The three phases of the personal points event, side by side.
class PointsBar : public Node {
public:
    explicit PointsBar(Size size);
    void show(const PointsProgress& progress);

private:
    std::array<Bar*, PointsPeriodRow::phases> segments_{};
};
