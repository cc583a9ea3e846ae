#include "game/task/panel/TaskLine.h"

#include "core/language/LangManager.h"
#include "game/city/BuildingTable.h"
#include "game/city/CityMgr.h"
#include "game/lord/UserLordMgr.h"
#include "game/task/GrowthConditions.h"
#include "game/task/TaskMgr.h"
#include "game/task/TaskTables.h"

#include <algorithm>

TaskLine TaskLine::of(const Task& task) {
    TaskLine line{task.id, task.kind, task.state, task.row().lord_lv > gLordMgr->getLordLv()};
    if (task.kind == TaskKind::Branch) {
        const Task::Count count = task.getCount().value_or(Task::Count{task.isComplete(), 1});
        line.cur_num = count.done;
        line.need_num = count.target;
    } else if (task.kind == TaskKind::Grow) {
        line.need_num = GrowthCondition::of(task.id).getParamsTimes();
        line.cur_num = task.isComplete() ? line.need_num
                                         : std::min<int>(getGrowthTaskState(task.id).reached, line.need_num);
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

Color TaskLine::titleColor() const { return Task{.state = state}.getTitleColor(); }

Finished TaskLine::description() const { return _T("task_desc_" + id, need_num); }

Finished TaskLine::descriptionWithCount() const {
    if (kind == TaskKind::Main) return description();
    return Finished{text::of(description().text, " (", cur_num, '/', need_num, ')')};
}

Finished TaskLine::lockText() const { return _T("word_unlockL", taskRowOf(id).lord_lv); }
