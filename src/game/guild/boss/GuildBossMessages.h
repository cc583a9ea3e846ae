#pragma once

#include "core/tables/Cost.h"

/// What each floor of the guild's boss can bring.
struct GuildBossOver {};
/// What a place by damage brings.
struct GuildBossRankReward {
    int rank = 0;  ///< 4 stands for the places 4 to 10
    Amounts<double> rewards;
};
