#pragma once

#include <optional>

namespace arena_refresh_rule {

/// The band of ranks, 1 to 5, that names a robot opponent: "Arena_NPC_" and the band. 5 for a rank outside
/// all bands, and without a rank.
int getSectionByRank(std::optional<int> rank);

}  // namespace arena_refresh_rule
