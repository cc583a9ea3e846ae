#pragma once

#include "base/Words.h"
#include "game/task/TaskMessages.h"

#include <map>
#include <optional>
#include <string>
#include <string_view>

struct TaskRow;

/// By the first two characters of an id: "MQ", "BQ", "GD" or "DQ".
TaskKind getTaskAtt(std::string_view id);
/// The 203 of "MQ_203", by which tasks are ordered and compared; 0 for an id without a number.
int taskNumber(std::string_view id);

/// Counts by the keys of a task's `params`.
using TaskProgress = std::map<std::string, int>;

/// What the server tells of a main or branch task.
struct TaskRecord {
    TaskState state = TaskState::Get;
    TaskProgress progress;

    /// Reads {fn, params}. A record without a state, or whose id has no number, is logged and gives nothing.
    static std::optional<TaskRecord> read(const std::string& id, const Data& record);
};

/// A main, branch or growth task that the player holds. A growth task is `Accept` until its condition is met,
/// then `Complete`, and keeps no progress.
struct Task {
    std::string id;
    TaskKind kind = TaskKind::None;
    TaskState state = TaskState::Get;
    TaskProgress progress;

    int number() const { return taskNumber(id); }
    /// Its reward waits.
    bool isComplete() const { return state == TaskState::Complete; }
    /// An empty row when its table lacks it.
    const TaskRow& row() const;
    bool isStory() const;
    bool isArena() const;

    /// How much of its first requirement is done; 0 without progress.
    int getNum() const;
    struct Count {
        int done = 0, target = 0;
    };
    /// Of its first requirement, with `done` at most `target`; nothing when it asks nothing countable.
    std::optional<Count> getCount() const;

    /// "[Main]  Raise the Sawmill  (0/1)  (In progress)", as the person who has the task shows it.
    Finished getTitle() const;
    Color getTitleColor() const;
    TaskReward getReward() const;
};
