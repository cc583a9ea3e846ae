#pragma once

/// New servers give some players fewer diamonds.
namespace new_sever_coefficient {

/// The rewards that it applies to, which are the rows of its table.
inline constexpr int levelGrowth = 1, starBoxes = 2;

/// 1 for an unknown row.
double getDiamondCoefficient(int position);
/// The factor for this player: 1 unless his record has `reward_coefficient` 1.
double getCoefficient(int position);

}  // namespace new_sever_coefficient
