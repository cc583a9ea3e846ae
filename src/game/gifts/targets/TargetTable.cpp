/*
 * Binds the table `target` to its row type; action, name and level are required, the other
 * conditions, `pass_r` and reward are not.
 */
#include "game/gifts/targets/TargetTable.h"

template <>
Fields<TargetRow> fieldsOf() {
    return {{"action", &TargetRow::action, required},
            {"name", &TargetRow::name, required},
            {"lord_lv", &TargetRow::lord_lv, required},
            {"hero", &TargetRow::hero},
            {"task_id", &TargetRow::task_id},
            {"pass_r", &TargetRow::pass_r},
            {"reward", &TargetRow::reward}};
}

const ConfigTable<TargetRow> targets{"target"};
