/*
 * Works out where the debug dot may rest and how it hops from there to the left edge.
 */
#include "game/gm/dot/WayHome.h"

#include <algorithm>
#include <cmath>

Vec2 getBorderPos(Vec2 place, Size dot, Size screen) {
    const float margin = dot.height / 2 + 10;
    return {std::clamp(place.x, 0.0f, screen.width), std::clamp(place.y, margin, screen.height - margin)};
}

WayHome wayHome(Vec2 place, Size dot, Size screen) {
    constexpr float secondsPerHop = 0.4f;
    const Vec2 start = getBorderPos(place, dot, screen);
    // On a screen 800 wide, x = 250 gives 2.5, so 3 hops in 1.2 seconds; x = 0 gives none.
    const int hops = int(std::ceil(start.x / (screen.width / 8)));
    return {{0, start.y}, hops, secondsPerHop * float(hops)};
}
