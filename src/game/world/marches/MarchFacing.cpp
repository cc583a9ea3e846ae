/*
 * Picks one of five pictures, mirrored for ways to the left, and the turn that brings it onto the
 * exact way. Both methods use the table of eight sectors: bySector searches it, while byAxis picks
 * a diagonal row by the signs of x and y.
 */
#include "game/world/marches/MarchFacing.h"

#include <cmath>
#include <numbers>

namespace {

/// Bearings are degrees clockwise from straight up.
struct Sector {
    float bearing, halfWidth;
    int code;
    bool mirrored;
};
// Together the sectors fill the circle, the diagonal ones twice as wide as the straight. On a
// shared border the earlier row wins.
constexpr Sector sectors[] = {{0, 15, 0, false},   {45, 30, 1, false},  {90, 15, 2, false},
                              {135, 30, 3, false}, {180, 15, 4, false}, {225, 30, 3, true},
                              {270, 15, 2, true},  {315, 30, 1, true}};

/// From -180 to 180.
float turnFrom(const Sector& sector, Vec2 way) {
    // With x first, atan2 counts clockwise from up. Left gives -90, and against the sector at 270
    // the remainder of -360 is a turn of 0.
    const float bearing = std::atan2(way.x, way.y) * 180 / std::numbers::pi_v<float>;
    return std::remainder(bearing - sector.bearing, 360.0f);
}

}  // namespace

MarchFacing MarchFacing::bySector(Vec2 way) {
    if (way == Vec2{}) return {};
    for (const Sector& sector : sectors)
        if (const float turn = turnFrom(sector, way); std::abs(turn) <= sector.halfWidth)
            return {sector.code, sector.mirrored, turn};
    return {};
}

MarchFacing MarchFacing::byAxis(Vec2 way) {
    if (way.x == 0) return {.code = way.y < 0 ? 4 : 0};
    if (way.y == 0) return {.code = 2, .mirrored = way.x < 0};
    // The odd rows are the diagonals. A way of (1, 10), at about 5.7 degrees, gets the picture for
    // 45 and a turn of about -39.3.
    const Sector& diagonal = sectors[way.x > 0 ? (way.y > 0 ? 1 : 3) : (way.y > 0 ? 7 : 5)];
    return {diagonal.code, diagonal.mirrored, turnFrom(diagonal, way)};
}
