#pragma once

#include "engine/Geometry.h"

/// Where the middle of the debug dot may be, nearest to a place.
Vec2 getBorderPos(Vec2 place, Size dot, Size screen);

/// The hops of the dot from where it was dropped to the left edge.
struct WayHome {
    Vec2 end;
    int hops = 0;
    float seconds = 0;
};
WayHome wayHome(Vec2 place, Size dot, Size screen);
