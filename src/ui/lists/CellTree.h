#pragma once

#include "engine/widgets/ScrollView.h"

#include <memory>

struct CellTreeOptions {
    int columns = 4;
    float columnPitch = 200;
    float viewHeight = 520;
};

/// Cells on a grid that scrolls, with lines from each to those that it needs. Columns and rows count from 1.
///
///     clear(rows);
///     auto& cell = place(std::make_unique<LordTalentCell>(id), column, row);
///     link(cell, neededCell, "tech_line_blue.png");
class CellTree : public ScrollView {
public:
    static constexpr Size cellSize{186, 213};
    static constexpr int mostRows = 30;

    explicit CellTree(const CellTreeOptions& options);

    /// Makes room for so many rows. The view stays where it is scrolled to.
    void clear(int rows);
    template <class Cell>
    Cell& place(std::unique_ptr<Cell> cell, int column, int row) {
        cell->setPosition(cornerOf(column, row));
        return content().add(std::move(cell), Cells);
    }
    /// A straight line to a cell in the same column, else one with two corners half-way up.
    void link(const Node& from, const Node& to, const char* image);

private:
    enum Order { Lines, Cells };

    Vec2 cornerOf(int column, int row) const;
    void addLine(Vec2 from, Vec2 to, const char* image, float longer = 0);

    CellTreeOptions options_;
};
