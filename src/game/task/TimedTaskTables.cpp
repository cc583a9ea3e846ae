/*
 * Registers the fields of the two timed task tables, so that a reward row can be read by position
 * and a rule by name.
 */
#include "game/task/TimedTaskTables.h"

struct TimedTaskRule {
    // Kept as raw Data because the rules differ in kind: task_num is read as a whole number,
    // task_name as text.
    Data value;
};

template <>
Fields<TimedTaskRule> fieldsOf() {
    return {{"value", &TimedTaskRule::value, required}};
}

template <>
Fields<TimedTaskRewardRow> fieldsOf() {
    using Row = TimedTaskRewardRow;
    return {{"funct_id", &Row::funct_id, required},
            {"quality", &Row::quality, required},
            {"odds", &Row::odds, required},
            {"r1", &Row::r1, required},
            {"r2", &Row::r2, required},
            {"items", &Row::items, required}};
}

const ConfigTable<TimedTaskRewardRow> task_time{"task_time"};
static const ConfigTable<TimedTaskRule> rules{"task_time_rule"};

Data task_time_rule::valueOf(const std::string& rule) { return rules[rule].value; }
