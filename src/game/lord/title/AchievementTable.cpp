/*
 * Declares how the "lord_achievement" table is read into rows and answers lookups by id and level.
 * Each entry is a list of levels, so the length of the list is the highest level.
 */
#include "game/lord/title/AchievementTable.h"

template <>
Fields<AchievementRow::Goal> fieldsOf() {
    using Goal = AchievementRow::Goal;
    return {
        {"condition", &Goal::condition}, {"num", &Goal::num, required}, {"target", &Goal::target, required}};
}

template <>
Fields<AchievementRow> fieldsOf() {
    using Row = AchievementRow;
    return {{"icon", &Row::icon},
            {"show", &Row::show},
            {"sort", &Row::sort, required},
            {"type", &Row::type},
            {"params", &Row::params, required},
            {"reward", &Row::reward}};
}
const ConfigTable<std::vector<AchievementRow>> achievements{"lord_achievement"};

namespace achievement {

// Levels count from 1 and the list from 0: of five levels, lv 5 reads index 4, while 0 and 6 give
// null.
const AchievementRow* getByIdAndLv(std::string_view id, int lv) {
    return lv >= 1 && lv <= getMaxLvById(id) ? &achievements[id][std::size_t(lv - 1)] : nullptr;
}

int getMaxLvById(std::string_view id) { return int(achievements[id].size()); }
int getSumOfAchievement() { return int(achievements.size()); }

}  // namespace achievement
