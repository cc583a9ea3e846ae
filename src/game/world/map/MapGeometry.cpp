#include "game/world/map/MapGeometry.h"

#include <algorithm>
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

Vec2 checkMapNodePosLegitimate(Vec2 position, Size screen) {
    constexpr float rim = 1.5f * G_TileWidth;  // its cells are cut off by the map's edge
    return {std::min(std::max(position.x, -G_MapWidth * G_TileWidth + screen.width + rim), -rim),
            std::min(std::max(position.y, screen.height + G_TileHeight / 2),
                     (G_MapHeight - 1) * G_TileHeight / 2)};
}

MeshId checkCenterMeshIdLegitimate(MeshId id) {
    const int x = std::clamp(id.x, 3, 2 * G_MapWidth - 5), y = std::clamp(id.y, 5, G_MapHeight - 6);
    return {x + (x + y) % 2, y};
}

MeshWindow MeshWindow::between(Vec2 topLeft, Vec2 bottomRight) {
    const MeshId first = getMeshIdByPos(topLeft), last = getMeshIdByPos(bottomRight);
    return {std::max(first.x, 0), std::max(first.y, 0), std::min(last.x, 2 * G_MapWidth - 1),
            std::min(last.y, G_MapHeight - 1)};
}
