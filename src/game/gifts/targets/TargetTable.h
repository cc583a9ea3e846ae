#pragma once

#include "core/tables/ConfigTable.h"
#include "core/tables/Cost.h"

#include <string>

/// One of the goals that a growing lord reaches one after another.
struct TargetRow {
    enum Action {
        None = 1,     ///< it is passed as soon as its conditions hold
        Go = 2,       ///< its button leads to `pass_r`
        Receive = 3,  ///< its button takes the reward
    };
    int action = 0;    ///< an `Action`
    std::string name;  ///< names its text and its picture

    // --- Conditions; an empty one holds
    int lord_lv = 0;
    std::string hero;
    std::string task_id;

    std::string pass_r;
    Amounts<double> reward;
};

/// By the targets' ids, which count from 1, and in their order.
extern const ConfigTable<TargetRow> targets;

namespace target {
inline int getMaxId() { return static_cast<int>(targets.size()); }
}  // namespace target
