#pragma once

#include <cmath>

namespace battle {

/// A place on the battle map, or an offset, in pixels.
struct Point {
    double x = 0, y = 0;
    friend bool operator==(const Point&, const Point&) = default;
};

inline double getDistanceByPoints(Point a, Point b) {
    const double dx = a.x - b.x, dy = a.y - b.y;
    return std::sqrt(dx * dx + dy * dy);
}

}  // namespace battle
