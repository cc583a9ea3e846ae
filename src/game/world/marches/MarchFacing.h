#pragma once

#include "engine/Geometry.h"

/// How a figure looks that walks in some direction. Its pictures face up (0), to the right and up (1), to the
/// right (2), to the right and down (3), and down (4).
struct MarchFacing {
    int code = 0;
    bool mirrored = false;  ///< walks to the left
    float turn = 0;         ///< degrees clockwise that the picture lacks

    /// By the nearest of eight directions.
    static MarchFacing bySector(Vec2 way);
    /// Straight only where the way is exactly so, else by the nearest diagonal.
    static MarchFacing byAxis(Vec2 way);
};
