#include "game/world/map/MapGeometry.h"

#include <cmath>

MeshId getMeshIdByPos(Vec2 point) {
    const float x = point.x, y = -point.y;
    const float column = std::floor(x / G_TileWidth), row = std::floor(y / G_TileHeight);
    // How far the point is from the middle of the even row's box, in units in which a diamond's edge is
    // straight.
    const float dx = (x - (column + 0.5f) * G_TileWidth) * G_TileHeight / 2;
    const float dy = (y - (row + 0.5f) * G_TileHeight) * G_TileWidth / 2;
    if (std::abs(dx) + std::abs(dy) <= G_TileWidth * G_TileHeight / 4) return {2 * int(column), 2 * int(row)};
    return {2 * int(std::floor((x - G_TileWidth / 2) / G_TileWidth)) + 1,
            2 * int(std::floor((y - G_TileHeight / 2) / G_TileHeight)) + 1};
}
