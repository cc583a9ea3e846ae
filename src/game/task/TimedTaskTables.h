#pragma once

#include "base/Data.h"
#include "core/tables/ConfigTable.h"
#include "core/tables/Cost.h"

#include <string>

// The tables of timed tasks. The client carries them, and no screen reads them.

struct TimedTaskRewardRow {
    int funct_id = 0;  ///< 1 or 2
    int quality = 0;
    int odds = 0;        ///< out of 1,000,000 among the rows of its `funct_id`
    int r1 = 0, r2 = 0;  ///< its part of that range, both ends included
    Amounts<double> items;
};
/// By positions, from 1: `task_time[13].quality`.
extern const ConfigTable<TimedTaskRewardRow> task_time;

namespace timedTask {

inline const TimedTaskRewardRow& getConfigById(int position) { return task_time[position]; }
inline const Amounts<double>& getRewardById(int position) { return task_time[position].items; }
inline int getQualityById(int position) { return task_time[position].quality; }
inline int getFunct_idById(int position) { return task_time[position].funct_id; }

}  // namespace timedTask

namespace task_time_rule {

/// The value of a rule; null for an unknown one.
Data valueOf(const std::string& rule);

inline auto getTask_num() { return valueOf("task_num").whole(); }
inline std::string getTask_name() { return valueOf("task_name").text(); }
/// For 1 to 5; otherwise without entries.
inline Data getTask_time(int n) { return valueOf("task_time" + std::to_string(n)); }
inline Data getRefresh_time() { return valueOf("refresh_time"); }
inline auto getRefresh_cost() { return valueOf("refresh_cost").whole(); }
inline auto getRefresh_limit() { return valueOf("refresh_limit").whole(); }
inline auto getTask_Quantity() { return valueOf("task_Quantity").whole(); }

}  // namespace task_time_rule
