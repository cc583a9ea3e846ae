#pragma once

namespace battle {

class BattleTeam;
class Field;

/// Column −1 as a place counts as none too.
inline constexpr int noPlace = -1;

/// The column at which the team should enter another row: beside a team there, and best within range of an
/// enemy. Melee teams prefer gaps between teams, ranged ones the row's ends. It is the team's own column when
/// the row holds no enemy, and may lie beyond the grid.
///
/// A `crowded` team shares its own row, and would rather go on than turn about.
int findEnemy(const Field& field, const BattleTeam& team, int targetRow, bool crowded);

}  // namespace battle
