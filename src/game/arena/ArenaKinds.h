#pragma once

#include "battle/BattleEnums.h"
#include "game/arena/ArenaTables.h"

/// All that tells one arena from the other.
struct ArenaKind {
    bool allServers;
    // --- The server's actions
    const char *view, *refreshRank, *arenaRank, *topAdmired, *arenaStore, *arenaLog, *buyTimes, *cancelTime,
        *buyItem;
    battle::BATTLE_TYPE battleType;

    const ConfigTable<AttemptPriceRow>* prices;
    const ConfigTable<ArenaRewardRow>* rewards;
    const ConfigTable<std::vector<ArenaGoodRow>>* goods;

    const char* buyPrompt;  ///< the "don't ask again" key of attempts
    bool buyCanBeSilenced;  ///< offers "don't ask again"
};

/// The arena of the player's own server, and that of all servers.
inline constexpr ArenaKind arenaKinds[] = {
    {.allServers = false,
     .view = "AttackArenaAction.viewArena",
     .refreshRank = "AttackArenaAction.refreshRank",
     .arenaRank = "AttackArenaAction.arenaRank",
     .topAdmired = "AttackArenaAction.topAdmired",
     .arenaStore = "AttackArenaAction.arenaStore",
     .arenaLog = "AttackArenaAction.arenaLog",
     .buyTimes = "AttackArenaAction.buyTimes",
     .cancelTime = "AttackArenaAction.cancelTime",
     .buyItem = "AttackArenaAction.buyItem",
     .battleType = battle::BATTLE_TYPE::PVP_ARENA,
     .prices = &arena_buy,
     .rewards = &arena_ranking_reward,
     .goods = &arena_store,
     .buyPrompt = "build_upgrade_immed",  // silenced together with the one for buildings
     .buyCanBeSilenced = true},
    {.allServers = true,
     .view = "ArenaAction.view",
     .refreshRank = "ArenaAction.refreshRank",
     .arenaRank = "ArenaAction.rank",
     .topAdmired = "ArenaAction.admired",
     .arenaStore = "ArenaAction.store",
     .arenaLog = "ArenaAction.pkLog",
     .buyTimes = "ArenaAction.buyTimes",
     .cancelTime = "ArenaAction.cancelTime",
     .buyItem = "ArenaAction.buyItem",
     .battleType = battle::BATTLE_TYPE::PVP_CROSS_ARENA,
     .prices = &cross_arena_buy,
     .rewards = &cross_arena_ranking_reward,
     .goods = &cross_arena_store,
     .buyPrompt = "cross_arena_buy_times",
     .buyCanBeSilenced = false},
};

constexpr const ArenaKind& arenaKind(bool allServers) { return arenaKinds[allServers ? 1 : 0]; }
