#pragma once

#include "game/arena/boss/BossFightRecords.h"

#include <string>
#include <vector>

// The arguments of the screens around a world boss's rewards. `BossRewardMgr` opens those that need an answer
// of the server. `boss` is his number in the event.

/// What the ranks of a fight win.
struct WorldBossRewards {
    int boss = 0;
    int lv = 0;  ///< of the boss
};
/// How his last fight went.
struct WorldBossFightLog {
    int boss = 0;
    BossFight fight;
};
/// The boxes that the player's guild has won there.
struct WorldBossDistribution {
    int boss = 0;
    BossDistribution won;
};
/// Chooses one of them for a member.
struct WorldBossBoxes {
    int boss = 0;
    std::string uid_w;
    std::vector<BossBox> reward;
};
/// The boxes that the guild's leaders have handed out.
struct WorldBossDistributionLog {
    std::vector<BossAllotment> allot_log;
};

/// The presets that would fight a world boss, for `openViewEx`. No tap leads there.
struct WorldBossFormation {
    bool isLocked = false;
};
