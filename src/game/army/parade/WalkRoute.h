#pragma once

#include "engine/Geometry.h"

#include <optional>
#include <vector>

enum class Heading { Up, Down, Left, Right, LeftUp, LeftDown, RightUp, RightDown };

struct WalkStep {
    Heading heading{};
    float distance = 0;  ///< of a diagonal: how far it goes up or down
    int times = 1;       ///< a walker takes its drawing order anew with each of them
};

/// The way of a walker on the city map, as the points that it visits.
struct WalkRoute {
    std::vector<Vec2> points;
    bool forever = false;  ///< after the last point the walk goes on with the first

    /// The start, then the end of every step.
    static WalkRoute from(Vec2 start, const std::vector<WalkStep>& steps);
    /// The way of new soldiers from the barracks on a slot; nothing for a slot without one.
    static std::optional<WalkRoute> fromBarracks(Vec2 start, int slot);
};

/// Which way a walker looks. The numbers end the names of its animations.
enum class WalkDirection { LeftUp = 0, LeftDown = 1, RightDown = 2, RightUp = 3 };

WalkDirection directionOf(Vec2 way);
inline WalkDirection mirrored(WalkDirection direction) { return WalkDirection(3 - int(direction)); }
