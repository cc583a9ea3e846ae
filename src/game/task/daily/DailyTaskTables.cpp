/*
 * Binds the fields of two config tables to their row structs and answers three questions over
 * whole tables: the ids in order, the highest score of a day, and the boxes that a score has
 * reached. The answers are worked out anew on each call, with nothing cached.
 */
#include "game/task/daily/DailyTaskTables.h"

#include "game/task/TaskRecords.h"

#include <algorithm>

template <>
Fields<DailyTaskRow> fieldsOf() {
    return {
        {"sort", &DailyTaskRow::sort},         {"type", &DailyTaskRow::type, required},
        {"num", &DailyTaskRow::num},           {"score", &DailyTaskRow::score},
        {"lord_exp", &DailyTaskRow::lord_exp}, {"reward", &DailyTaskRow::reward},
        {"params", &DailyTaskRow::params},
    };
}

template <>
Fields<DailyBoxRow> fieldsOf() {
    return {{"score", &DailyBoxRow::score, required},
            {"reward", &DailyBoxRow::reward},
            {"activity_reward", &DailyBoxRow::activity_reward}};
}

const ConfigTable<DailyTaskRow> task_daily{"task_daily"};
const ConfigTable<DailyBoxRow> task_daily_reward{"task_daily_reward"};

std::vector<std::string> getDailyTaskIds() {
    std::vector<std::string> ids;
    for (const auto& [id, row] : task_daily) ids.push_back(id);
    // By number, DQ_9 comes before DQ_10; as text it would come after.
    std::ranges::sort(ids, {}, taskNumber);
    return ids;
}

int getAllDailyScore() {
    int sum = 0;
    for (const auto& [id, row] : task_daily) sum += row.score;
    return sum;
}

std::vector<int> getRewardByScore(int score) {
    std::vector<int> reached;
    // Counts on the boxes being numbered without gaps from 1 to the size of the table.
    for (int index = 1; index <= int(task_daily_reward.size()); ++index)
        if (task_daily_reward[index].score <= score) reached.push_back(index);
    return reached;
}
