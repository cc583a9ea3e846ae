/*
 * Connects the task manager with the rest of the game. Questions about the current task and the
 * guide line are passed on to it, orders and server pushes with task records end in
 * updateTaskInfo, and the order for growth tasks also starts the listeners of gTaskCheckMgr. The
 * handlers hold a reference to the manager and hang on its scope, so they must not outlive it.
 */
#include "game/task/TaskAnswers.h"

#include "base/Json.h"
#include "base/Log.h"
#include "core/messages/Questions.h"
#include "game/army/ArmyRecords.h"
#include "game/lord/UserLordMgr.h"
#include "game/task/TaskCheckMgr.h"
#include "game/task/TaskMgr.h"
#include "net/gate/GatePush.h"

#include <optional>
#include <vector>

namespace {

struct Ack_Update_Task {
    static constexpr STPCODE code{"Ack_Update_Task"};
    std::optional<std::vector<KV>> task;  ///< records as JSON, by the keys of the tasks
};

/// A record that can't be read costs only its own task.
Data readTasks(const std::vector<KV>& records) {
    // Starts as a map, so that without a readable record updateTaskInfo gets an empty one and
    // changes nothing.
    Data tasks = Data::map();
    for (const auto& [key, record] : records) {
        const JsonResult json = readJson(record);
        if (json)
            tasks.set(key, json.data);
        else
            log::warn("the task ", key, " can't be read: ", json.error);
    }
    return tasks;
}

}  // namespace

template <>
Fields<Ack_Update_Task> fieldsOf() {
    return {{"task", &Ack_Update_Task::task}};
}

void answerForTasks(TaskMgr& tasks) {
    const Scope& scope = tasks.scope();
    Questions& others = *gQuestions;
    others.answer<NowMQTaskId>(scope, [&tasks](const auto&) { return tasks.getNowMQTaskId(); });
    others.answer<IsTaskFinished>(scope,
                                  [&tasks](const auto& asked) { return tasks.bolFinishTask(asked.task); });
    others.answer<IsGuideTaskOver>(scope,
                                   [&tasks](const auto&) { return tasks.guideLine.isGuideTaskOver(); });
    others.answer<IsGuideTaskFinish>(scope, [&tasks](const auto&) {
        // An account without a lord has no tasks yet, and the whole tutorial before it.
        return (gLordMgr->isHaveLord() || tasks.hasTaskData()) && tasks.guideLine.isGuideTaskFinish();
    });
    others.answer<IsAutoOpenMap>(scope, [&tasks](const auto&) { return tasks.guideLine.isAutoOpenMap(); });

    others.obey<UpdateTaskInfo>(
        scope, [&tasks](const auto& order) { tasks.updateTaskInfo(order.tasks, order.deferred); });
    onPush<Ack_Update_Task>(scope, [&tasks](const Ack_Update_Task& push) {
        // The field is not required, so a push without it is passed over.
        if (push.task) tasks.updateTaskInfo(readTasks(*push.task));
    });
    others.obey<CheckGrowthTask>(scope, [&tasks](const auto&) {
        // Checks at once, because a task may have been met before anyone listened.
        tasks.checkGrowthTasks();
        gTaskCheckMgr->regListener();
    });
}
