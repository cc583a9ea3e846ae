#pragma once

namespace battle {

class Field;

/// Row by row, every free team attacks a neighbour, moves, or sets out for a row with enemies. Answers how
/// many teams it found attacking.
int decideForAllTeams(Field& field);

}  // namespace battle
