#pragma once

#include "base/Signal.h"
#include "core/player/User.h"
#include "game/task/GuideLine.h"
#include "game/task/TaskRecords.h"
#include "game/task/TaskRequests.h"
#include "ui/scenes/MgrBase.h"

#include <vector>

/// The player's main, branch and growth tasks, from the login on and in every scene. What happens to them is
/// announced by the events of `TaskEventMessages.h`.
///
///     if (const Task* task = gTaskMgr->getNowMQTask()) show(task->getTitle());
///     gTaskMgr->requests.getTaskRewardRequest("GD_141");
///     gTaskMgr->guideLine.isGuideTaskOver();
///
/// A pointer to a task is good until the lists change.
class TaskMgr : public MgrBase {
public:
    using Tasks = std::vector<Task>;

    TaskRequests requests{*this};  ///< accepting and handing in
    GuideLine guideLine{*this};    ///< how far the main tasks have led

    void init() override;
    void onLogin(const LoginData& login, Done done) override;
    bool isLogin() const { return isLogin_; }
    /// Whether the login has brought a task section, if only an empty one.
    bool hasTaskData() const { return hasTaskData_; }

    // --- The open tasks
    /// By their numbers. Empty for daily tasks, which have a manager of their own.
    const Tasks& getTaskData(TaskKind kind) const;
    /// Null for a task that isn't open.
    const Task* find(std::string_view id) const;
    /// The one with the highest number; null after the last one.
    const Task* getNowMQTask() const;
    // The ids are empty when no task of the kind is open.
    std::string getNowMQTaskId() const;
    /// The one that has come furthest; of those, the lowest number.
    std::string getNowBranchTask() const;
    /// The earliest in its chain.
    std::string getNowGDTaskId() const;
    std::string getNowTaskId(TaskKind kind) const;
    /// The id with the highest number among the growth tasks; "GD_0" without any.
    std::string getGrowTaskIDMax() const;
    /// What a person of the city takes back, follows and offers.
    TasksOfNpc getTasksOfNpc(const std::string& npcId) const;

    // --- What waits, and what is behind the player
    /// Growth tasks are judged by their numbers, not by their chain.
    bool bolFinishTask(std::string_view id) const;
    bool bolMainTaskFinishAndCanGetReward(std::string_view id) const;
    bool getTaskPlotCanGetReward() const;
    bool getTaskGrowCanGetReward() const;
    bool checkHaveGrowthTaskToDo() const;
    bool bolExistUndoneTask() const { return !main_.empty() || !growth_.empty(); }

    /// The growth tasks have been held against the player anew: their progress may be another one.
    Signal<> growthChecked;

    // --- Changes
    /// Applies the server's records, by id. `deferred` ones have waited for the end of a battle.
    void updateTaskInfo(const Data& records, bool deferred = false);
    /// Applies one record of a main or branch task.
    void setStateByInfo(const std::string& id, const Data& record, bool deferred = false);
    /// Closes a task that was handed in, and opens the next one of its chain.
    void openNextTask(const std::string& id);
    /// Marks the growth tasks whose condition is met. None turns back.
    void checkGrowthTasks();

private:
    Tasks& listOf(TaskKind kind);
    template <class... Events>
    void checkGrowthOn();
    void loadTasks(const Data& section);
    void add(const Task& task);
    void open(const Task& task);
    void onTaskChangeState(const Task& task, std::optional<TaskState> before, bool deferred);
    void openNextGrowthTask(const std::string& id);

    Tasks main_, branches_, growth_;
    bool isLogin_ = false;
    bool hasTaskData_ = false;
};

inline constexpr Module<TaskMgr> gTaskMgr;
