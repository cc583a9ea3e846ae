#pragma once

#include "base/Words.h"
#include "game/task/TaskRecords.h"

#include <optional>
#include <string>

/// A task as the rows of the two panels and of the task screen show it.
struct TaskLine {
    std::string id;
    TaskKind kind = TaskKind::None;
    TaskState state = TaskState::Get;
    bool isLocked = false;  ///< the lord lacks its level
    int cur_num = 0;        ///< at most `need_num`
    int need_num = 0;       ///< 0 for what shows no count

    static TaskLine of(const Task& task);
    /// Nothing for a task that isn't open, and for a locked one unless it is a main task.
    static std::optional<TaskLine> inPanel(const std::string& id);
    /// Stands in for the main task when the player has done them all: the castle's next level. Nothing once
    /// it has its last.
    static std::optional<TaskLine> afterMainTasks();
    bool isAfterMainTasks() const { return id == "MQ_road"; }
    bool operator==(const TaskLine&) const = default;

    bool isComplete() const { return !isLocked && state == TaskState::Complete; }

    /// Growth tasks are named after their type.
    Finished name() const;
    /// The name with the state: "A Larger Farm (Claim)".
    Finished title() const;
    Color titleColor() const;
    Finished description() const;
    /// "Train soldiers (3/10)"; the description alone for most main tasks.
    Finished descriptionWithCount() const;
    /// "Opens at lord level 12"
    Finished lockText() const;
};
