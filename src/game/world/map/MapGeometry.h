#pragma once

#include "engine/Geometry.h"
#include "game/world/WorldRecords.h"

// Where the cells of the world map lie. Points are those of the map node: x to the right from the map's left
// edge, y upwards from its top, so that the whole map lies at negative y. A cell is a diamond; each row is
// shifted by half a cell against the one above.

/// The map's size in columns and rows of cells. The map data must agree.
inline constexpr int G_MapWidth = 512, G_MapHeight = 1024;
/// The size of a tile's picture.
inline constexpr Size mapTileSize{254, 128};
/// The distance of neighbours in a row, and of two rows of the same shift: the pictures overlap by a point.
inline constexpr float G_TileWidth = mapTileSize.width - 1, G_TileHeight = mapTileSize.height - 1;

/// A cell by its column and row, both from 0, as the terrain data counts them.
struct GridCell {
    int column = 0, row = 0;
    friend bool operator==(GridCell, GridCell) = default;
};

constexpr MeshId meshIdOf(GridCell cell) { return {2 * cell.column + cell.row % 2, cell.row}; }
constexpr GridCell gridCellOf(MeshId id) { return {id.x / 2, id.y}; }
/// The place of a cell in the lists of the map's layers, which go row by row and count from 1.
constexpr int meshConvertToIndex(GridCell cell) { return cell.column + G_MapWidth * cell.row + 1; }
constexpr GridCell indexConvertToMesh(int index) {
    return {(index - 1) % G_MapWidth, (index - 1) / G_MapWidth};
}

/// Whether the map has this cell: x must have the parity of y.
constexpr bool isOnMap(MeshId id) {
    return id.x >= 0 && id.x < 2 * G_MapWidth && id.y >= 0 && id.y < G_MapHeight && id.x % 2 == id.y % 2;
}

/// The lower left corner of the cell's box, where its tiles stand.
constexpr Vec2 getMeshIdPos(MeshId id) {
    return {float(id.x) * G_TileWidth / 2, -float(id.y) * G_TileHeight / 2 - G_TileHeight};
}
constexpr Vec2 getMeshIdCenterPos(MeshId id) {
    return getMeshIdPos(id) + Vec2{G_TileWidth / 2, G_TileHeight / 2};
}
/// The diamond's top corner.
constexpr Vec2 getMeshIdTopPos(MeshId id) { return getMeshIdPos(id) + Vec2{G_TileWidth / 2, G_TileHeight}; }

/// The cell whose diamond holds the point. Points beside the map give cells that it doesn't have.
MeshId getMeshIdByPos(Vec2 point);

// --- Limits

/// The nearest position of the map node, on a screen of this size, at which nothing beside the map shows.
Vec2 checkMapNodePosLegitimate(Vec2 position, Size screen);
/// The nearest cell that can stand in the middle of the screen.
MeshId checkCenterMeshIdLegitimate(MeshId id);

/// The cells between two columns and two rows: those that the map keeps ready around the screen.
struct MeshWindow {
    int left = 0, top = 0, right = -1, bottom = -1;  ///< in x and y of mesh ids, all of them inside

    /// All cells that lie partly between two points, as far as the map has them.
    static MeshWindow between(Vec2 topLeft, Vec2 bottomRight);
    bool contains(MeshId id) const {
        return id.x >= left && id.x <= right && id.y >= top && id.y <= bottom && id.x % 2 == id.y % 2;
    }
    /// Calls for each cell that the other window doesn't hold.
    template <class Call>
    void eachBeyond(const MeshWindow& other, Call call) const {
        for (int y = top; y <= bottom; ++y)
            for (int x = left + (left + y) % 2; x <= right; x += 2)
                if (!other.contains({x, y})) call(MeshId{x, y});
    }
};
