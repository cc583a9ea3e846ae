#pragma once

#include "battle/Coordinate.h"

#include <array>

namespace battle {

inline constexpr int TEAM_WIDTH_CELL = 6, TEAM_HEIGHT_CELL = 6;
/// Columns that one rank covers.
inline constexpr int SOLDIER_WIDTH = TEAM_WIDTH_CELL / teamRanks;

/// The columns that a team covers. With the team at column x, rank 1 covers x − 2 and x − 1, rank 2 covers x
/// and x + 1, and rank 3 covers x + 2 and x + 3.
struct Shape {
    using Ranks = std::array<bool, teamRanks>;
    static constexpr Ranks allRanks{true, true, true};

    /// Of a team with figures in these ranks.
    static Shape of(Ranks occupied, TEAM_DIRECTION direction);

    bool has(int rank) const { return occupied[rank - 1]; }
    /// The columns covered; but 3 whenever ranks 2 and 3 are both occupied.
    int getSize() const { return has(2) && has(3) ? 3 : SOLDIER_WIDTH * (has(1) + has(2) + has(3)); }

    Ranks occupied{};
    int frontCellWidth = 0;  ///< columns from the lowest occupied one up to x, whichever way the team faces
    int backCellWidth = 0;   ///< columns above x up to the highest occupied one
    int teamWidth = 1;       ///< ranks from the first occupied one to the last
    int firstRow = 0;        ///< the occupied rank in front; 0 without a figure
};

}  // namespace battle
