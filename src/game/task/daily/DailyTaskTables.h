#pragma once

#include "core/tables/ConfigTable.h"
#include "core/tables/Cost.h"

#include <string>
#include <vector>

/// The activity that advances a daily task. The numbers are the event types of the task checker.
enum class DailyType {
    None = 0,
    Stage = 1,
    Harvest = 4,
    Train = 6,
    Territory = 13,
    Strengthen = 17,
    Altar = 21,
    Tower = 22,
    Arena = 23,
    GuildHelp = 25,
    GuildTech = 26,
    Login = 27,
    Draw = 28,
    OnlineReward = 29,
    GuildBoss = 30,
    Unlisted = 31,  ///< the page has no row for it
    Stable = 32,
    Gather = 57,  ///< only the server counts it
};

struct DailyTaskRow {
    int sort = 0;         ///< its group
    int type = 0;         ///< a `DailyType`
    Amounts<int> params;  ///< its key names the activity for the server
    int num = 0;          ///< how often the activity must happen
    int score = 0;
    int lord_exp = 0;
    Amounts<double> reward;

    /// Only the tasks of the first group count events, unlock and lead anywhere; the others have no type.
    DailyType activeType() const { return sort == 1 ? static_cast<DailyType>(type) : DailyType::None; }
};
/// By ids such as "DQ_25".
extern const ConfigTable<DailyTaskRow> task_daily;

/// The ids of all daily tasks, by their numbers.
std::vector<std::string> getDailyTaskIds();
/// The score of a day on which every task is done.
int getAllDailyScore();

struct DailyBoxRow {
    int score = 0;  ///< from which on it opens
    Amounts<double> reward;
    Data activity_reward;  ///< other contents by the names of events; never shown or granted
};
/// The score boxes by their indexes, from 1.
extern const ConfigTable<DailyBoxRow> task_daily_reward;
/// The indexes of the boxes that open at this score or below it.
std::vector<int> getRewardByScore(int score);
