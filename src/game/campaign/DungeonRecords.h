#pragma once

#include "base/ByName.h"
#include "base/Data.h"
#include "core/LorwickConfig.h"
#include "core/tables/Cost.h"

#include <set>
#include <string>
#include <vector>

/// The player's campaign. The server keeps it by difficulty; here the id of a stage or chapter is enough.
struct DungeonRecord {
    struct Day {
        int num = 0;    ///< battles since the last reset
        int reset = 0;  ///< resets bought today
    };

    ByName<int> dungeon;        ///< the best stars by stage. One that is here is cleared, even with 0.
    ByName<Day> dayoff;         ///< by stage
    ByName<std::set<int>> box;  ///< the claimed star boxes by chapter, each by the stars that it needs
    std::set<std::string, std::less<>> boss_reward;  ///< the stages whose boss box is claimed

    /// Leaves out the stages and chapters that no table knows under that difficulty.
    static DungeonRecord read(const Data& dungeonView);
};

/// What a sweep has brought.
struct SweepResult {
    std::vector<Amounts<double>> item_list;  ///< the drops of each battle
    double vip_add_exp = 0;                  ///< what VIP adds to the heroes' experience of one battle
};

/// "no_", "el_" or "he_", by which the server's records name a difficulty; empty for another value.
std::string_view getCashDataKeyByType(DUNGEON_TYPE type);
