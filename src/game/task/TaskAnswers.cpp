#include "game/task/TaskAnswers.h"

#include "core/messages/Questions.h"
#include "game/lord/UserLordMgr.h"
#include "game/task/TaskCheckMgr.h"
#include "game/task/TaskMgr.h"
#include "game/task/panel/TaskWays.h"

void answerForTasks(TaskMgr& tasks) {
    const Scope& scope = tasks.scope();
    Questions& others = *gQuestions;
    others.answer<NowMQTaskId>(scope, [&tasks](const auto&) { return tasks.getNowMQTaskId(); });
    others.answer<IsTaskFinished>(scope,
                                  [&tasks](const auto& asked) { return tasks.bolFinishTask(asked.task); });
    others.answer<TasksOfNpc>(scope,
                              [&tasks](const auto& asked) { return tasks.getTasksOfNpc(asked.npcId); });
    others.answer<IsGuideTaskOver>(scope,
                                   [&tasks](const auto&) { return tasks.guideLine.isGuideTaskOver(); });
    others.answer<IsGuideTaskFinish>(scope, [&tasks](const auto&) {
        // An account without a lord has no tasks yet, and the whole tutorial before it.
        return (gLordMgr->isHaveLord() || tasks.hasTaskData()) && tasks.guideLine.isGuideTaskFinish();
    });
    others.answer<IsAutoOpenMap>(scope, [&tasks](const auto&) { return tasks.guideLine.isAutoOpenMap(); });

    others.obey<UpdateTaskInfo>(
        scope, [&tasks](const auto& order) { tasks.updateTaskInfo(order.tasks, order.deferred); });
    others.obey<AcceptTask>(scope, [&tasks](const auto& order) {
        const auto toBattle = [&tasks, id = order.id](bool) {
            const Task* task = tasks.find(id);
            if (task && task->state == TaskState::Accept && task->isStory()) taskWay::toStage(id);
        };
        tasks.requests.acceptTaskRequest(order.id, {tasks.scope(), toBattle}, true);
    });
    others.obey<CompleteTask>(
        scope, [&tasks](const auto& order) { tasks.requests.getTaskRewardRequest(order.id, {}, true); });
    others.obey<CheckGrowthTask>(scope, [&tasks](const auto&) {
        tasks.checkGrowthTasks();
        gTaskCheckMgr->regListener();
    });
}
