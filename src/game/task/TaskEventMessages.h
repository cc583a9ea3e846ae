#pragma once

#include "base/Data.h"
#include "game/task/TaskRecords.h"

// What the task manager announces on `gEvent`. Its lists have changed by then. The life-cycle events that the
// tutorial follows, from `TaskStart` to `TaskOver`, stand in `PlotEvents.h`.

struct INIT_MAIN_TASK {};

/// A task has taken a record, which may be the same as before.
struct CHANGE_MAIN_TASK_STATE {
    Task task;
};
struct CHANGE_BRANCH_TASK_STATE {
    Task task;
};

/// The banner of a hand-in has grown, or the server has rewarded a task unasked: the next one may be shown.
struct CHANGE_MAIN_TASK_ID {};
struct CHANGE_BRANCH_TASK_ID {};
/// A growth task was handed in, and the next of its chain is open.
struct GET_GROW_TASK_REWARD {};
struct REFRESH_GROW_TASK {};

/// The task that was handed in has no successor; for growth tasks, no chain is left.
struct FINISH_ALL_MAIN_TASK_ID {};
struct FINISH_ALL_BRANCH_TASK_ID {};
struct FINISH_ALL_GROW_TASK_ID {};

/// An order to the views: the banner of a hand-in, then its reward pop-up.
struct ShowTaskComplete {
    TaskKind kind = TaskKind::None;
    Data rewards;          ///< counts by their codes
    std::string function;  ///< that the task has unlocked; mostly empty
};
