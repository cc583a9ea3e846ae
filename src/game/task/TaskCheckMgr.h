#pragma once

#include "base/Data.h"
#include "base/Signal.h"
#include "core/player/User.h"

#include <cstdint>
#include <memory>
#include <optional>
#include <string>

/// A game event as daily and seven-day tasks see it.
struct TaskCheck {
    int type = 0;  ///< the `type` of the daily tasks, or the growth tasks, that the same activity advances
    bool isDaily = false;               ///< it counts for the daily tasks of sort 1 and this type
    int num = 1;                        ///< how much it counts
    Data battle;                        ///< `win`, `stage_id`, `dungeon_type` and `num` of a battle or sweep
    int summonType = 0;                 ///< of a draw
    std::optional<std::int64_t> sword;  ///< the lord's new record
};

/// Turns the events of the game into progress of daily and seven-day tasks, until the server's next record
/// puts it right. It sends nothing. Their managers follow `checked`:
///
///     gTaskCheckMgr->checked.connect(scope(), [this](const TaskCheck& check) { doCheckTaskMatch(check); });
class TaskCheckMgr : public ModuleBase {
public:
    /// Listens from now on; the task manager calls it when the city first stands. No event counts twice.
    void regListener();
    void removeRegListener() { listening_.reset(); }

    Signal<const TaskCheck&> checked;

private:
    template <class Event>
    void checkOn(TaskCheck usual);
    template <class Event>
    void checkOnCompletion();

    std::unique_ptr<Scope> listening_;
};

inline constexpr Module<TaskCheckMgr> gTaskCheckMgr;

/// Whether an event of this type reaches the seven-day tasks of that check type.
bool bolCheckTypeMatch(int eventType, int checkType);

/// What the check of a seven-day task reads of its row and its record.
struct CheckedTask {
    int task_ck_type = 0;
    bool progress_bar = false;
    std::string condition;
    std::string pre_condition;
    std::int64_t state = 0;
};
/// The task's state after an event that reaches it; nothing when the event changes nothing.
std::optional<std::int64_t> checkTaskMatchLocal(const CheckedTask& task, const TaskCheck& check);
