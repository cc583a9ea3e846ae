#pragma once

#include "game/task/TaskRecords.h"

#include <optional>
#include <string>
#include <string_view>
#include <vector>

class TaskMgr;

// The guide line is the first stretch of the main tasks, through which the tutorial leads.
/// The number of the first task that the player takes by himself.
inline constexpr int LAST_GUIDE_TASK_ID = 160;
/// The number of the last task that he is led through.
inline constexpr int LAST_GUIDE_TASK_ID2 = 151;

/// Where the current main task stands. With no main task left, the player is past every mark.
class GuideLine {
public:
    explicit GuideLine(const TaskMgr& tasks) : tasks_(tasks) {}

    /// Before that the player is a novice, who can't drag the map or tap a screen away.
    bool isGuideTaskFinish() const { return isPast(LAST_GUIDE_TASK_ID - 1); }
    /// Before that pop-ups are dropped. False while no login has brought task data.
    bool isGuideTaskOver() const;
    bool isAutoOpenMap() const { return isGuideTaskOver(); }
    // Marks on the way. Some have no caller, because what opens there goes by the lord's level.
    bool isUnLockCamelot() const { return isPast(80); }
    bool isFinishNoviceGuide() const { return isPast(172); }
    bool isFirstEquip() const { return isAt(firstEquipTask); }
    bool isFirstUnlockMount() const { return isAt(mountTask); }
    bool isFinishUnlockMount() const { return isPast(mountTask); }
    /// The player is on his way to the castle's third level, or past it.
    bool isGoMainCityAndLvUpToThree() const;
    bool isFinishMainCityAndLvUpToThree() const { return isPast(castleTask); }
    /// Whether a main task lies behind the player.
    bool isTaskOver(std::string_view id) const { return isPast(taskNumber(id)); }

    static constexpr int firstEquipTask = 170, mountTask = 180, castleTask = 203;

    // --- Whether the quick panel leads to a task. An empty id stands for the current task of the kind.
    /// Whether the lord has the level for a main task; false without one.
    bool bolMainTaskLvMatch(std::string_view id = {}) const;
    /// Whether a main task waits to be accepted or handed in.
    bool bolMqCanGetOrComplete(std::string_view id = {}) const;
    bool bolDoQuickMqGuide() const;

    struct Lead {
        std::string id;
        TaskKind kind = TaskKind::None;
    };
    /// The task, if it is among these. Without a list: "MQ_170" for main tasks, "BQ_30" for the others.
    std::optional<Lead> bolExistTaskByType(TaskKind kind = TaskKind::Main, std::string_view id = {},
                                           const std::vector<std::string>& among = {}) const;
    /// The same for a branch task, from lord level 18 on.
    std::optional<Lead> bolDoQuickBqGuide(std::string_view id = {},
                                          const std::vector<std::string>& among = {}) const;
    std::optional<Lead> bolSpecialGuideMainTask(std::string_view id = {}) const;

    /// The row that the player tapped last while a quick guide applied to it.
    std::optional<Lead> quickTaskGuideInfo;

private:
    bool isPast(int number) const;
    /// Also true with no main task left.
    bool isAt(int number) const;
    const Task* mainTask(std::string_view id) const;

    const TaskMgr& tasks_;
};
