/*
 * Turns short lists of headings and distances into the absolute points that a walker visits, and
 * tells for a stretch between two points which of four ways the walker looks. fromBarracks() only
 * picks a list by slot; from() does the adding up.
 */
#include "game/army/parade/WalkRoute.h"

#include <iterator>

namespace {

using enum Heading;

constexpr float sqrt5 = 2.236068f;
/// By heading. The diagonals are those of the map, 2 : 1, but for the flatter one to the upper right.
constexpr Vec2 unitSteps[] = {{0, 1}, {0, -1}, {-1, 0}, {1, 0}, {-2, 1}, {-2, -1}, {sqrt5, 1}, {2, -1}};

// The table below is indexed from here: its eight entries serve slots 41 to 48.
constexpr int firstBarracksSlot = 41;
// clang-format off
const std::vector<WalkStep> barracksSteps[] = {
    {{Down, 40}},
    {{RightDown, 20}, {RightUp, 80}, {LeftUp, 120}, {LeftDown, 20, 5}},
    {{Down, 60}, {LeftDown, 20, 5}},
    {{LeftDown, 15}, {LeftUp, 100}, {LeftDown, 20, 6}},
    {{RightDown, 20}, {RightUp, 85}, {LeftUp, 120}, {LeftDown, 160}, {RightDown, 120},
     {LeftDown, 40, 5}, {LeftDown, 20, 2}},
    {{RightDown, 20}, {RightUp, 80}, {LeftUp, 100}, {LeftUp, 130}, {LeftDown, 160}, {RightDown, 120},
     {LeftDown, 40, 5}, {LeftDown, 20, 2}},
    {{LeftDown, 20}, {LeftUp, 100}, {LeftDown, 160}, {RightDown, 130}, {LeftDown, 40, 5}, {LeftDown, 20, 2}},
    {{LeftDown, 20}, {LeftUp, 80}, {LeftUp, 130}, {LeftDown, 170}, {RightDown, 120},
     {LeftDown, 40, 5}, {LeftDown, 20, 2}},
};
// clang-format on

}  // namespace

// A step of {LeftDown, 20, 5} adds five points, each 40 to the left of and 20 below the one
// before.
WalkRoute WalkRoute::from(Vec2 start, const std::vector<WalkStep>& steps) {
    WalkRoute route{{start}};
    for (const WalkStep& step : steps)
        for (int i = 0; i < step.times; ++i)
            route.points.push_back(route.points.back() + unitSteps[int(step.heading)] * step.distance);
    return route;
}

std::optional<WalkRoute> WalkRoute::fromBarracks(Vec2 start, int slot) {
    const int index = slot - firstBarracksSlot;
    if (index < 0 || index >= std::ssize(barracksSteps)) return {};
    return from(start, barracksSteps[index]);
}

// The axes are shared out too: straight up, straight right and no way at all count as RightUp,
// straight down and straight left as LeftDown.
WalkDirection directionOf(Vec2 way) {
    if (way.x >= 0 && way.y >= 0) return WalkDirection::RightUp;
    if (way.x <= 0 && way.y <= 0) return WalkDirection::LeftDown;
    return way.x < 0 ? WalkDirection::LeftUp : WalkDirection::RightDown;
}
