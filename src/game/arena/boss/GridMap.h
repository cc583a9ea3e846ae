#pragma once

#include "engine/Geometry.h"
#include "game/camelot/avatars/MapRecords.h"

#include <optional>
#include <string>
#include <vector>

/// The ground of a map on which players walk. Its rows count from the north, its pixels from the lower left.
///
/// The file holds the side of a picture and of a cell in pixels, and a text for each row of cells:
///
///     {"tile": 512, "cell": 32, "rows": ["..##..", "..oo.."]}
///
/// "." is free, and so is "o", where a tree hides whoever stands there; "#", "~" and "T" are rock, water and
/// trunks, which block the way.
class GridMap {
public:
    /// Nothing, and a line in the log, for a file that is missing or broken.
    static std::optional<GridMap> read(const std::string& file);

    Size size() const { return {float(columns_) * cell_, float(rows()) * cell_}; }
    float tile() const { return tile_; }

    bool isFree(const GridPoint& cell) const;
    bool isTransparent(const GridPoint& cell) const { return at(cell) == 'o'; }
    /// The nearest cell of the map.
    GridPoint inside(const GridPoint& cell) const;
    Vec2 centreOf(const GridPoint& cell) const;
    GridPoint cellAt(Vec2 pixel) const;

    /// The turning points of the shortest way to the cell, or to the one nearest to it that can be reached.
    /// It goes in eight directions and cuts no corner. Empty for who is there already.
    GridPath findPath(const GridPoint& from, const GridPoint& to) const;

private:
    int rows() const { return int(cells_.size()); }
    char at(const GridPoint& cell) const;
    /// How long the shortest way from there to each cell is.
    std::vector<int> distancesFrom(const GridPoint& start) const;
    bool canStep(const GridPoint& from, int x, int y) const;
    std::size_t indexOf(const GridPoint& cell) const { return std::size_t(cell.y * columns_ + cell.x); }

    float tile_ = 0, cell_ = 1;
    int columns_ = 0;
    std::vector<std::string> cells_;
};
