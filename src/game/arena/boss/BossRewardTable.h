#pragma once

#include "core/tables/ConfigTable.h"

#include <string>
#include <vector>

// What a fight against a world boss brings. `tools/tables/worldboss.py` writes the table.

/// An item whose count grows with the boss.
struct BossPrize {
    std::string item;
    int a = 0;  ///< the count for a boss of level 1
    int b = 0;  ///< what each further level adds

    int countAt(int level) const { return (level - 1) * b + a; }
};

struct BossPrizeBand {
    int start_rank = 0, end_rank = 0;  ///< both included
    std::vector<BossPrize> reward;
};

/// Each list has the best band first.
struct BossRewardRow {
    std::vector<BossPrizeBand> person;  ///< for lords, by their damage
    std::vector<BossPrizeBand> guilds;  ///< boxes, which the guild's leaders hand out
    std::vector<BossPrizeBand> kill;    ///< the first one is for the last hit
};
/// By the number of the boss in the event.
extern const ConfigTable<BossRewardRow> worldboss_reward;
