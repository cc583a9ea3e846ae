/*
 * Keeps the open main, branch and growth tasks in three lists, each sorted by task number, and
 * moves them along. A login fills the lists anew. After that the server's records arrive through
 * updateTaskInfo: setStateByInfo stores each one, and onTaskChangeState turns the step from the
 * old state to the new into life-cycle events. When a task is behind the player, openNextTask
 * takes it out and opens its successor. Growth tasks take no records here; checkGrowthTasks
 * completes them after events that may matter to them.
 */
#include "game/task/TaskMgr.h"

#include "base/Guard.h"
#include "base/Log.h"
#include "core/messages/GlobalEvent.h"
#include "core/messages/PlotEvents.h"
#include "core/messages/Questions.h"
#include "core/player/LoginData.h"
#include "game/city/CityMessages.h"
#include "game/guide/FunnelMessages.h"
#include "game/hero/HeroEventMessages.h"
#include "game/hud/HudMessages.h"
#include "game/lord/UserLordMgr.h"
#include "game/lord/equip/EquipMessages.h"
#include "game/research/InstituteMessages.h"
#include "game/research/TechnologyMessages.h"
#include "game/task/DeedMessages.h"
#include "game/task/GrowthConditions.h"
#include "game/task/TaskAnswers.h"
#include "game/task/TaskEventMessages.h"
#include "game/task/TaskTables.h"
#include "ui/screens/NotificationCenter.h"

#include <algorithm>

namespace {

const ModuleRow<TaskMgr> row{10, "taskMgr", "app.Mgr.TaskMgr", AtLogin::Yes};

bool isStoryKind(TaskKind kind) { return kind == TaskKind::Main || kind == TaskKind::Branch; }

/// An offered task has done nothing yet, and a complete one all that it asks.
Task taskOf(const std::string& id, const TaskRecord& record) {
    // For a need of 5, a record with progress 3 ends up with 0 when the task is offered, 3 in
    // progress and 5 when complete.
    Task task{id, getTaskAtt(id), record.state, record.progress};
    if (task.state == TaskState::Get) task.progress.clear();
    for (const auto& [key, need] : task.row().getNeeds()) {
        int& count = task.progress[key];
        if (task.state >= TaskState::Complete) count = need;
    }
    return task;
}

void tellState(const Task& task) {
    if (task.kind == TaskKind::Main)
        gEvent->dispatchTaskEvent(CHANGE_MAIN_TASK_STATE{task});
    else
        gEvent->dispatchTaskEvent(CHANGE_BRANCH_TASK_STATE{task});
}

NpcTask asShownByNpc(const Task& task) {
    return {task.id, task.state, task.getReward(), task.kind, task.getTitle(), task.getTitleColor()};
}

}  // namespace

template <class... Events>
void TaskMgr::checkGrowthOn() {
    (gEvent->addTaskListener<Events>(scope(), [this](const Events&) { checkGrowthTasks(); }), ...);
}

void TaskMgr::init() {
    answerForTasks(*this);
    checkGrowthOn<BUILDING_BUILD, BUILDING_LVUP, TECHOLOGY_UNLOCK, TECHOLOGY_LVUP, SOLDIER_LV_UP>();
    checkGrowthOn<ADD_NEW_HERO, HERO_LVUP, HERO_MAXSKILL_LVUP, HERO_LVUP_STAR, HERO_LVUP_MILITARY>();
    checkGrowthOn<LORD_LVUP, EQ_STRENG_LVUP, EQ_QUALITY_LVUP, LORD_TALENT_LVUP>();
    // Heroes rise in battles and pieces come as rewards, and neither has an event.
    checkGrowthOn<EnterCity>();
}

// --- The login

void TaskMgr::onLogin(const LoginData& login, Done done) {
    guarded("the tasks of the login", [&] { loadTasks(login.sections["task_data"]); });
    // loadTasks empties the lists, so records that came before it would be lost; updateTaskInfo
    // refuses them until this is set. It precedes done(), so that what follows the login can
    // already send some.
    isLogin_ = true;
    done();

    noteCurrentTask(getNowMQTaskId());
    _GSN(SHOW_QUICK_LEAD_TASK{});
    tell(SetNeedStatistics{!guideLine.isGuideTaskFinish()});
}

void TaskMgr::loadTasks(const Data& section) {
    hasTaskData_ = section.isContainer();
    gUser->updateModuleData("taskData", hasTaskData_ ? section : Data::map());
    main_.clear();
    branches_.clear();
    growth_.clear();
    // The record is ignored: a growth task starts in progress, and checkGrowthTasks finds out
    // later whether it is complete.
    for (const auto& [id, ignored] : section["grow_task"].entries())
        if (getTaskAtt(id) == TaskKind::Grow) add({id, TaskKind::Grow, TaskState::Accept});
    for (const auto& [id, record] : section["main_task"].entries())
        if (getTaskAtt(id) == TaskKind::Main) setStateByInfo(id, record);
    gEvent->dispatchTaskEvent(INIT_MAIN_TASK{});
}

// --- The open tasks

TaskMgr::Tasks& TaskMgr::listOf(TaskKind kind) {
    // Takes what is neither main nor branch for a growth task, so callers must have sorted out
    // other kinds, such as daily tasks.
    return kind == TaskKind::Main ? main_ : kind == TaskKind::Branch ? branches_ : growth_;
}

const TaskMgr::Tasks& TaskMgr::getTaskData(TaskKind kind) const {
    static const Tasks none;
    return kind == TaskKind::Main     ? main_
           : kind == TaskKind::Branch ? branches_
           : kind == TaskKind::Grow   ? growth_
                                      : none;
}

// The pointer leads into the list, where add replaces the element; don't keep it over a change.
const Task* TaskMgr::find(std::string_view id) const {
    const Tasks& tasks = getTaskData(getTaskAtt(id));
    const auto found = std::ranges::find(tasks, id, &Task::id);
    return found == tasks.end() ? nullptr : &*found;
}

// The list is sorted by number, so the last task is the furthest along.
const Task* TaskMgr::getNowMQTask() const { return main_.empty() ? nullptr : &main_.back(); }

std::string TaskMgr::getNowMQTaskId() const { return main_.empty() ? "" : main_.back().id; }

// The states are ordered, so a complete task goes before one in progress, and that before an
// offer. Among equals max_element takes the first, which has the lowest number.
std::string TaskMgr::getNowBranchTask() const {
    return branches_.empty() ? "" : std::ranges::max_element(branches_, {}, &Task::state)->id;
}

std::string TaskMgr::getNowGDTaskId() const {
    const auto placeOf = [](const Task& task) {
        return task.row().s_id.value_or(std::numeric_limits<int>::max());
    };
    return growth_.empty() ? "" : std::ranges::min_element(growth_, {}, placeOf)->id;
}

std::string TaskMgr::getNowTaskId(TaskKind kind) const {
    if (kind == TaskKind::Main) return getNowMQTaskId();
    if (kind == TaskKind::Branch) return getNowBranchTask();
    return kind == TaskKind::Grow ? getNowGDTaskId() : "";
}

std::string TaskMgr::getGrowTaskIDMax() const { return growth_.empty() ? "GD_0" : growth_.back().id; }

TasksOfNpc TaskMgr::getTasksOfNpc(const std::string& npcId) const {
    TasksOfNpc found;
    for (const Tasks* tasks : {&main_, &branches_}) {
        for (const Task& task : *tasks) {
            const TaskRow& row = task.row();
            if (task.state == TaskState::Get) {
                // A branch task above the lord's level is held back; a main task is offered at any
                // level.
                const bool isHidden = task.kind == TaskKind::Branch && row.lord_lv > gLordMgr->getLordLv();
                if (row.npc_a == npcId && !isHidden) found.offered.push_back(asShownByNpc(task));
            } else if (task.state != TaskState::Reward && row.npc_b == npcId) {
                (task.isComplete() ? found.complete : found.doing).push_back(asShownByNpc(task));
            }
        }
    }
    return found;
}

// --- What waits, and what is behind the player

bool TaskMgr::bolFinishTask(std::string_view id) const {
    if (getTaskAtt(id) == TaskKind::Main) return guideLine.isTaskOver(id);
    if (getTaskAtt(id) != TaskKind::Grow) return false;
    // With GD_5 and GD_9 open, GD_7 is done, while GD_5 and GD_12 are not. With no growth task
    // open, each one counts as done.
    return growth_.empty() || (taskNumber(id) <= growth_.back().number() && !find(id));
}

bool TaskMgr::bolMainTaskFinishAndCanGetReward(std::string_view id) const {
    return !main_.empty() && main_.back().id == id && main_.back().isComplete();
}

bool TaskMgr::getTaskPlotCanGetReward() const {
    return std::ranges::any_of(main_, &Task::isComplete) || std::ranges::any_of(branches_, &Task::isComplete);
}

bool TaskMgr::getTaskGrowCanGetReward() const { return std::ranges::any_of(growth_, &Task::isComplete); }

bool TaskMgr::checkHaveGrowthTaskToDo() const {
    for (const Task& task : growth_) {
        if (task.isComplete()) return true;
        if (task.row().lord_lv == 0) return false;
        if (task.row().lord_lv <= gLordMgr->getLordLv()) return true;
    }
    return false;
}

// --- Changes. Listeners may change the lists again, so events carry copies.

void TaskMgr::updateTaskInfo(const Data& records, bool deferred) {
    if (!isLogin_) return log::error("task records have come before the login was complete");
    auto entries = records.entries();
    // Lower numbers go first, and MQ_99 before MQ_100, which text order would turn round. If a
    // task turns out to be rewarded unasked, openNextTask opens its successor, whose own record
    // then updates it.
    std::ranges::stable_sort(entries, {}, [](const auto& entry) { return taskNumber(entry.first); });
    for (const auto& [id, record] : entries) setStateByInfo(id, record, deferred);
}

void TaskMgr::setStateByInfo(const std::string& id, const Data& record, bool deferred) {
    if (!isStoryKind(getTaskAtt(id))) return;
    const auto read = TaskRecord::read(id, record);
    if (!read) return;
    const Task task = taskOf(id, *read);
    const Task* known = find(id);
    if (!known) return open(task);

    // Has to be read before add, which erases the element that known points to.
    const TaskState before = known->state;
    add(task);
    tellState(task);
    onTaskChangeState(task, before, deferred);
}

/// In the place of one with its id.
void TaskMgr::add(const Task& task) {
    Tasks& tasks = listOf(task.kind);
    std::erase_if(tasks, [&](const Task& other) { return other.id == task.id; });
    // Keeps the list sorted, on which getNowMQTask, bolFinishTask and getGrowTaskIDMax rely.
    tasks.insert(std::ranges::upper_bound(tasks, task.number(), {}, &Task::number), task);
}

void TaskMgr::open(const Task& task) {
    add(task);
    tellState(task);
    onTaskChangeState(task, std::nullopt, false);
}

// before is empty for a task that was not in the list. Accept and Complete are announced whatever
// came before, so a repeated record sends its event again. From Complete to Reward gives TaskOver;
// from Accept to Reward there was no hand-in, so its work is done here, and both TaskComplete and
// TaskOver follow.
void TaskMgr::onTaskChangeState(const Task& task, std::optional<TaskState> before, bool deferred) {
    if (!before && task.state == TaskState::Get) {
        gEvent->dispatchTaskEvent(TaskStart{task.id});
    } else if (task.state == TaskState::Accept) {
        gEvent->dispatchTaskEvent(TaskAccept{task.id});
    } else if (task.isComplete()) {
        gEvent->dispatchTaskEvent(TaskComplete{task.id});
    } else if (before == TaskState::Complete) {
        gEvent->dispatchTaskEvent(TaskOver{task.id});
    } else if (before == TaskState::Accept && task.state == TaskState::Reward) {
        // The server has rewarded it without a hand-in.
        grantTaskReward(task.id, {.deferred = deferred});
        // Comes before the events, so that whoever hears them finds the next task in the list.
        openNextTask(task.id);
        gEvent->dispatchTaskEvent(CHANGE_MAIN_TASK_ID{});
        gEvent->dispatchTaskEvent(CHANGE_BRANCH_TASK_ID{});
        gEvent->dispatchTaskEvent(TaskComplete{task.id});
        gEvent->dispatchTaskEvent(TaskOver{task.id});
    }
}

void TaskMgr::openNextTask(const std::string& id) {
    const TaskKind kind = getTaskAtt(id);
    if (kind == TaskKind::Grow) return openNextGrowthTask(id);
    if (!isStoryKind(kind)) return;

    if (const Task* held = find(id)) {
        const Task closing = *held;
        tellState(closing);
        // A task rewarded unasked is no longer complete here, and onTaskChangeState sends its
        // TaskOver itself, so it isn't sent twice.
        if (closing.isComplete()) gEvent->dispatchTaskEvent(TaskOver{id});
        std::erase_if(listOf(kind), [&](const Task& task) { return task.id == id; });
    }
    const std::string next = kind == TaskKind::Main ? task_main[id].next_id : findUnlockBranchTask(id);
    if (!next.empty()) {
        // The server may have sent its record with the hand-in.
        if (!find(next)) open(taskOf(next, {}));
    } else if (kind == TaskKind::Main) {
        // Without leftovers getNowMQTask returns null, which stands for the end of the main tasks.
        main_.clear();
        log::info("all main tasks are done, with ", id);
        gEvent->dispatchTaskEvent(FINISH_ALL_MAIN_TASK_ID{});
    } else {
        gEvent->dispatchTaskEvent(FINISH_ALL_BRANCH_TASK_ID{});
    }
}

// id is read again after the erase, so it must not refer to the id of a task in the list. What the
// next task asks may be met already, and then it opens as complete.
void TaskMgr::openNextGrowthTask(const std::string& id) {
    std::erase_if(growth_, [&](const Task& task) { return task.id == id; });
    if (const std::string& next = task_growth[id].next_id; !next.empty())
        add({next, TaskKind::Grow, getGrowthTaskState(next).isMet ? TaskState::Complete : TaskState::Accept});
    else if (growth_.empty())
        gEvent->dispatchTaskEvent(FINISH_ALL_GROW_TASK_ID{});
}

// A task goes from Accept to Complete here and never back, even if its condition no longer holds.
// growthChecked is called each time, changed or not.
void TaskMgr::checkGrowthTasks() {
    for (Task& task : growth_)
        if (!task.isComplete() && getGrowthTaskState(task.id).isMet) task.state = TaskState::Complete;
    growthChecked();
}
