#pragma once

#include "base/Data.h"
#include "base/Words.h"
#include "core/player/PlayerMessages.h"
#include "engine/nodes/Node.h"
#include "ui/scenes/SceneMessages.h"

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

/// The day's tasks and what has been done of them.
struct SetDailyTaskView {
    Data info;
};

// --- Tasks that a person of the city gives or takes back

/// Counts by the codes of items and resources.
struct TaskReward {
    Data item;
    double exp = 0;  ///< of the lord
    Data res;
};
/// By the prefix of an id: "MQ", "BQ", "GD" and "DQ".
enum class TaskKind { None = 0, Main = 1, Branch = 2, Grow = 3, Daily = 4 };
/// Offered, in progress, with its reward waiting, and handed in.
enum class TaskState { Get = 1, Accept = 2, Complete = 3, Reward = 4 };
struct NpcTask {
    std::string id;
    TaskState state{};
    TaskReward reward;
    TaskKind kind{};
    Finished title;  ///< with kind, count and state
    Color titleColor;
};
/// Each list has main tasks before branch tasks, and these by their numbers.
struct TasksOfNpc {
    std::vector<NpcTask> complete, doing, offered;
};

/// The player's city stands for the first time: from now on growth tasks follow what happens there.
struct CheckGrowthTask {};

// --- What counts for the daily tasks
struct COLLECT_RES {};
struct STRENG_EQUIP {};
struct TRAIN_SOLDIER {
    int num = 0;
};

/// "MQ_151"; empty when the last one is done.
struct NowMQTaskId {
    using Answer = std::string;
};

// --- The panel with the present tasks, over city and world
struct PopQuickLeadTaskView {
    bool out = false;
};
/// The player has found his way: no arrow there any more.
struct REMOVE_MAIN_TASK_GUIDE_ARROW {};

// --- For the badges
/// A box of the daily tasks is reached and not open yet.
struct CanOpenDailyBox {
    std::string index;
    using Answer = bool;
};
/// Such a box, or a finished task whose reward waits.
struct HasDailyTaskReward {
    using Answer = bool;
};

/// The tasks of one of these events.
struct SevenDayTaskList {
    int atvFlag = 1;
    std::optional<int> tabIndex;  ///< the day to show, from 1 to 7; unset: the event's present one
};
