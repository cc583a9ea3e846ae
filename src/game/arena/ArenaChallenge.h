#pragma once

#include "game/arena/ArenaRecords.h"

#include <vector>

/// What comes of a tap on an opponent.
enum class ArenaVerdict {
    Fight,
    Closed,   ///< the ranking is being settled
    Resting,  ///< he has lost a moment ago
    NoAttempts,
    OwnLord,
};
ArenaVerdict judgeChallenge(const ArenaInfo& info, const ArenaFighter& opponent, double now);

/// Only the best players can challenge the top three.
bool mayAttackTop(int ownRank);

/// The opponents left and right on the arena's main screen, each side from the front to the back.
struct ArenaSides {
    std::vector<ArenaFighter> lower, upper;
};
/// Worse ones stand on the left, the others on the right. Sides that are too full lend to each other, and
/// show three each.
ArenaSides placeOpponents(const std::vector<ArenaFighter>& opponents, int ownRank);
