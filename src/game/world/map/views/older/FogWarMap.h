#pragma once

#include "engine/Geometry.h"
#include "engine/nodes/Node.h"

#include <array>
#include <optional>
#include <vector>

class Label;
class Sprite;

struct FogOptions {
    std::optional<Size> mapSize;  ///< the area that it covers; nothing: the screen
    Size gridSize{60, 60};
    bool isDebug = false;  ///< writes on each cell where it is and what is cleared
};

/// Fog over an area, in a grid of cells. It clears around the corners of cells, so that clearings join.
class FogWarMap : public Node {
public:
    enum DIR { eLeft_top, eLeft_bottom, eRight_top, eRight_bottom };

    explicit FogWarMap(const FogOptions& options = {});

    /// Clears the corner of the grid that is nearest to the point.
    void onUpdateSprite(Vec2 point);
    /// The sum of a cell's cleared corners: right top 1, left top 2, right bottom 4, left bottom 8. Rows
    /// count from 1 at the bottom, columns from 1 at the left; nothing beside the grid.
    std::optional<int> getTagSprite(int row, int column) const;

private:
    struct Cell {
        Sprite* mask = nullptr;
        std::array<int, 4> corners{};
        std::array<Label*, 4> labels{};
        int sum() const;
    };
    Cell* at(int row, int column);
    void changeSprite(Cell* cell, DIR corner, int value);
    void addLabels(Cell& cell, int row, int column);

    Size grid_;
    int rows_, columns_;
    std::vector<Cell> cells_;
};
