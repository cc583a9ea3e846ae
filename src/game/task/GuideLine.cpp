/*
 * Answers how far the player has come in the main tasks and whether a guide should lead to one.
 * Most answers rest on the current main task, whose absence `isPast()` and `isAt()` read as yes
 * for every number. The quick guides add the lord's level and the task's state, and those for
 * branch tasks return the task to lead to.
 */
#include "game/task/GuideLine.h"

#include "game/city/CityMgr.h"
#include "game/lord/UserLordMgr.h"
#include "game/task/TaskMgr.h"
#include "game/task/TaskTables.h"

#include <algorithm>

namespace {

constexpr int lastLevelOfMainGuide = 20, firstLevelOfBranchGuide = 18;

}  // namespace

bool GuideLine::isPast(int number) const {
    const Task* current = tasks_.getNowMQTask();
    return !current || current->number() > number;
}

bool GuideLine::isAt(int number) const {
    const Task* current = tasks_.getNowMQTask();
    return !current || current->number() == number;
}

bool GuideLine::isGuideTaskOver() const {
    // With no current task `isPast()` says yes, so one of the two checks before it must first show
    // that there are tasks at all.
    return (tasks_.getNowMQTask() || tasks_.hasTaskData()) && isPast(LAST_GUIDE_TASK_ID2);
}

bool GuideLine::isGoMainCityAndLvUpToThree() const {
    // Also covers the missing task, so the pointer followed in the last condition is not null.
    if (isPast(castleTask)) return true;
    return isAt(castleTask) &&
           (gCityMgr->getCastleLv() == 1 || tasks_.getNowMQTask()->state != TaskState::Get);
}

const Task* GuideLine::mainTask(std::string_view id) const {
    if (id.empty()) return tasks_.getNowMQTask();
    // An id of another kind gives null, which the callers take as no.
    return getTaskAtt(id) == TaskKind::Main ? tasks_.find(id) : nullptr;
}

bool GuideLine::bolMainTaskLvMatch(std::string_view id) const {
    const Task* task = mainTask(id);
    return task && task->row().lord_lv <= gLordMgr->getLordLv();
}

bool GuideLine::bolMqCanGetOrComplete(std::string_view id) const {
    const Task* task = mainTask(id);
    return task && (task->state == TaskState::Get || task->isComplete());
}

bool GuideLine::bolDoQuickMqGuide() const {
    return isGuideTaskOver() && gLordMgr->getLordLv() <= lastLevelOfMainGuide && bolMqCanGetOrComplete() &&
           bolMainTaskLvMatch();
}

std::optional<GuideLine::Lead> GuideLine::bolExistTaskByType(TaskKind kind, std::string_view id,
                                                             const std::vector<std::string>& among) const {
    // An empty id stands for the current task of that kind. With an empty `among` only one fixed
    // id per kind is found; otherwise the id must be in the list.
    const Lead lead{id.empty() ? tasks_.getNowTaskId(kind) : std::string(id), kind};
    const bool isFound = among.empty() ? lead.id == (kind == TaskKind::Main ? "MQ_170" : "BQ_30")
                                       : std::ranges::count(among, lead.id) > 0;
    return isFound ? std::optional(lead) : std::nullopt;
}

std::optional<GuideLine::Lead> GuideLine::bolDoQuickBqGuide(std::string_view id,
                                                            const std::vector<std::string>& among) const {
    // The main guide runs up to level 20 and this one starts at 18, so the two overlap from 18 to
    // 20.
    if (gLordMgr->getLordLv() < firstLevelOfBranchGuide) return {};
    return bolExistTaskByType(TaskKind::Branch, id, among);
}

std::optional<GuideLine::Lead> GuideLine::bolSpecialGuideMainTask(std::string_view id) const {
    const auto lead = bolExistTaskByType(TaskKind::Main, id);
    // The main task goes first. The id "BQ_30" fails there against "MQ_170" and is then found as a
    // branch task, given a lord of level 18 or more.
    return lead ? lead : bolDoQuickBqGuide(id);
}
