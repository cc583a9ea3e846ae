#pragma once

#include "core/tables/ConfigTable.h"
#include "core/tables/Cost.h"

#include <string>
#include <string_view>
#include <vector>

/// One level of an achievement.
struct AchievementRow {
    struct Goal {
        int condition = 0;
        double num = 0;      ///< the value to reach; a rank falls from level to level
        std::string target;  ///< what is measured: "arena_score", "technology", a building's level …
    };
    std::string icon;
    int show = 0;  ///< 1: listed
    int sort = 0;
    int type = 0;  ///< 1 arena, 2 buildings, 3 research, 4 all others
    Goal params;
    Amounts<double> reward;
};
/// The levels of each achievement, the first one first.
extern const ConfigTable<std::vector<AchievementRow>> achievements;

namespace achievement {

/// Null for an unknown achievement or level.
const AchievementRow* getByIdAndLv(std::string_view id, int lv);
/// 0 for an unknown achievement.
int getMaxLvById(std::string_view id);
int getSumOfAchievement();

}  // namespace achievement
