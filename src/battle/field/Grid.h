#pragma once

#include "battle/field/Shape.h"

namespace battle {

inline constexpr int SCEEN_ROW_CELL = 72;    ///< columns
inline constexpr int SCREEN_LIST_CELL = 24;  ///< cell rows

/// Which cells teams cover. A team at y covers the cell rows y − 3 to y + 2. What lies beyond the grid is
/// free and can't be marked.
///
/// Marks can outlast their team: one that turns or changes row just after losing a rank forgets that rank's
/// cells, and one that dies on its way to another row leaves its cells there taken. The game server does
/// the same, so they stay.
class Grid {
public:
    static bool contains(Cell cell) {
        return cell.x >= 1 && cell.x <= SCEEN_ROW_CELL && cell.y >= 1 && cell.y <= SCREEN_LIST_CELL;
    }
    bool isTaken(Cell cell) const { return contains(cell) && (columns_[cell.x - 1] & bitOf(cell.y)); }
    /// True when a full team would find all its cells free there.
    bool checkCellsByPos(Cell pos) const;
    void setCellByPos(Cell pos, const Shape::Ranks& ranks, bool taken);

    /// A bit for each cell row.
    using Column = std::uint32_t;
    const std::array<Column, SCEEN_ROW_CELL>& columns() const { return columns_; }

private:
    static Column bitOf(int y) { return Column{1} << (y - 1); }

    std::array<Column, SCEEN_ROW_CELL> columns_{};
};

}  // namespace battle
