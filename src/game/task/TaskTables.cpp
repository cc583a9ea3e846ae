/*
 * Maps the columns of the three task tables to TaskRow and answers questions about their rows. The
 * prefix of an id chooses the table, and getNeeds flattens the params of a row into one list,
 * which both the progress of a task and GrowthCondition are read from.
 */
#include "game/task/TaskTables.h"

#include "game/task/TaskRecords.h"

#include <algorithm>

template <>
Fields<TaskRow> fieldsOf() {
    return {
        {"type", &TaskRow::type, required},
        {"params", &TaskRow::params},
        {"lord_lv", &TaskRow::lord_lv},
        {"next_id", &TaskRow::next_id},
        {"reward", &TaskRow::reward},
        {"res", &TaskRow::res},
        {"lord_exp", &TaskRow::lord_exp},
        {"auto_reward", &TaskRow::auto_reward},
        {"end_condition", &TaskRow::end_condition},
        {"reward_type", &TaskRow::reward_type},
        {"npc_a", &TaskRow::npc_a},
        {"npc_b", &TaskRow::npc_b},
        {"task_id", &TaskRow::task_id},
        {"max_num", &TaskRow::max_num},
        {"sort", &TaskRow::sort},
        {"s_id", &TaskRow::s_id},
    };
}

const ConfigTable<TaskRow> task_main{"task_main"}, task_branch{"task_branch"}, task_growth{"task_growth"};

Amounts<int> TaskRow::getNeeds() const {
    Amounts<int> needs;
    // The order is kept, since Task takes the first entry as the requirement it counts.
    for (const auto& part : params) needs.insert(needs.end(), part.begin(), part.end());
    return needs;
}

const TaskRow& taskRowOf(std::string_view id) {
    const TaskKind kind = getTaskAtt(id);
    // Any kind other than growth and branch, daily and None included, is looked up in task_main.
    return (kind == TaskKind::Grow ? task_growth : kind == TaskKind::Branch ? task_branch : task_main)[id];
}

std::string findUnlockBranchTask(std::string_view id) {
    // Goes through the whole table on each call and gives the first match in its order.
    for (const auto& [branch, row] : task_branch)
        if (row.task_id == id) return branch;
    return {};
}

GrowthCondition GrowthCondition::of(std::string_view id) {
    const TaskRow& row = task_growth[id];
    GrowthCondition condition{.type = static_cast<GrowthType>(row.typeNumber())};
    for (const auto& [key, value] : row.getNeeds()) {
        // The key "num" is the count; any other key names the thing, and its value is the level.
        // {B3: 5, num: 1} becomes key "B3", level 5, num 1.
        if (key == "num") {
            condition.num = value;
        } else {
            condition.key = key;
            condition.level = value;
        }
    }
    return condition;
}

int GrowthCondition::getParamsTimes() const {
    switch (type) {
        case GrowthType::HeroRank:
        case GrowthType::EquipStrength:
            return num;
        case GrowthType::Soldier:
        case GrowthType::Talent:
            return level;
        case GrowthType::Building:
        case GrowthType::HeroStar:
        case GrowthType::HeroLevel:
        case GrowthType::LordLevel:
        case GrowthType::EquipQuality:
        case GrowthType::HeroSkill:
        case GrowthType::Technology:
            // One thing at level 5 shows 5, four things at level 5 show 4, and one thing at level
            // 1 shows 1.
            return level != 1 && num == 1 ? level : num;
        case GrowthType::None:
            break;
    }
    // Reached by None and by type numbers that the enum doesn't list, as the cast in of() lets
    // them through.
    return 0;
}
