#pragma once

#include "game/formation/PreWarMessages.h"

#include <optional>

// The arguments of the arenas' screens. `allServers` chooses the cross-server arena. Other features enter by
// `ArenaMessages.h`.

struct ArenaMain {};
struct CrossArenaMain {};
/// Shows the purchases that the manager has: ask it for them first.
struct ArenaShop {
    bool allServers = false;
    std::optional<int> tab_index;  ///< from 1 on
};
/// The ranking, from the pages that the manager has.
struct ArenaRank {
    bool allServers = false;
};
/// The battles that the manager has.
struct ArenaBattles {
    bool allServers = false;
};
/// What each rank wins.
struct ArenaRankRewards {
    bool allServers = false;
};
/// Collects the reward for a rank in the cross-server arena.
struct CrossArenaGetReward {};
/// He has reached his best rank so far. The server doesn't tell it.
struct ArenaTopReward {
    int rank_history = 0, rank_now = 0;
    double diamond = 0;
};

// --- Formations, for `openViewEx`
/// The one that fights in both arenas.
struct FormationArena {};
/// The same before a challenge in either of them, by `battleType`.
struct FormationArenaPre {
    PreWarBattle battleInfo;
};
