/*
 * Takes a snapshot of a task's state, lock and count, and makes the words and colour of a row from
 * it on demand. `of` fills the values, while `inPanel` and `afterMainTasks` decide whether there
 * is a line at all. A line doesn't follow its task: after a change it has to be built anew, and
 * comparing the two tells whether the row is out of date.
 */
#include "game/task/panel/TaskLine.h"

#include "core/language/LangManager.h"
#include "game/city/BuildingTable.h"
#include "game/city/CityMgr.h"
#include "game/lord/UserLordMgr.h"
#include "game/task/GrowthConditions.h"
#include "game/task/TaskMgr.h"
#include "game/task/TaskTables.h"

#include <algorithm>

namespace {

/// What a branch task asks, and the soldiers of a main task: its other goals are reached in one step, or show
/// elsewhere.
std::optional<Task::Count> countOf(const Task& task) {
    const auto count = task.getCount();
    // A branch task without a count of its own reads 0/1, and 1/1 once it is complete.
    if (task.kind == TaskKind::Branch) return count.value_or(Task::Count{task.isComplete(), 1});
    return task.row().getType() == TaskType::Train && count && count->target > 1 ? count : std::nullopt;
}

}  // namespace

TaskLine TaskLine::of(const Task& task) {
    TaskLine line{task.id, task.kind, task.state, task.row().lord_lv > gLordMgr->getLordLv()};
    if (task.kind == TaskKind::Grow) {
        line.need_num = GrowthCondition::of(task.id).getParamsTimes();
        // A finished growth task shows its full count without a look at its progress. Otherwise
        // the progress is capped, so 12 of 10 reads 10/10.
        line.cur_num = task.isComplete() ? line.need_num
                                         : std::min<int>(getGrowthTaskState(task.id).reached, line.need_num);
    } else if (const auto count = countOf(task)) {
        line.cur_num = count->done;
        line.need_num = count->target;
    }
    return line;
}

std::optional<TaskLine> TaskLine::inPanel(const std::string& id) {
    const Task* task = gTaskMgr->find(id);
    if (!task) return {};
    const TaskLine line = of(*task);
    return line.isLocked && line.kind != TaskKind::Main ? std::nullopt : std::optional(line);
}

std::optional<TaskLine> TaskLine::afterMainTasks() {
    const int next = gCityMgr->getCastleLv() + 1;
    // With the castle at level 7 the line carries 8, which the description takes as its number.
    if (next > building::getBuildingMaxLvById(building::castle)) return {};
    return TaskLine{.id = "MQ_road", .kind = TaskKind::Main, .state = TaskState::Accept, .need_num = next};
}

Finished TaskLine::name() const {
    return _T(kind == TaskKind::Grow ? text::of("task_type_", taskRowOf(id).typeNumber())
                                     : "task_name_" + id);
}

Finished TaskLine::title() const {
    std::string status = text::of("task_fn_", int(state));
    if (state == TaskState::Complete) status = kind == TaskKind::Grow ? "task_fn_4" : "word_receive";
    return Finished{text::of(name().text, " (", _T(status).text, ')')};
}

// Borrows the rule of `Task` through a temporary that has only its state set.
Color TaskLine::titleColor() const { return Task{.state = state}.getTitleColor(); }

Finished TaskLine::description() const { return _T("task_desc_" + id, need_num); }

Finished TaskLine::descriptionWithCount() const {
    // After the main tasks `need_num` is a castle level, which mustn't be read as a count like
    // 0/8.
    if (need_num == 0 || isAfterMainTasks()) return description();
    return Finished{text::of(description().text, " (", cur_num, '/', need_num, ')')};
}

Finished TaskLine::lockText() const { return _T("word_unlockL", taskRowOf(id).lord_lv); }
