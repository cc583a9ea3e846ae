/*
 * Picks the task line for each kind, says when it stays blank and carries out a tap on it. A tap
 * first records whether a quick guide applies, then claims a complete growth task or looks up a
 * way by type. The tables differ from those of quickLead: buildings are approached with
 * AtBuilding::Arrow instead of Buttons, and growth tasks about equipment lead to the lord.
 */
#include "game/task/panel/QuickTaskLordRules.h"

#include "core/messages/Questions.h"
#include "game/campaign/CampaignMessages.h"
#include "game/city/CityMessages.h"
#include "game/lord/UserLordMgr.h"
#include "game/task/TaskMgr.h"
#include "game/task/TaskTables.h"
#include "game/task/panel/TaskWays.h"
#include "ui/prompts/Prompts.h"
#include "ui/scenes/BaseScene.h"

namespace quickTaskLord {

namespace {

using taskWay::AtBuilding;

constexpr const char* trainingGround = "B23";

void toStages(const std::string& id) {
    if (gTaskMgr->guideLine.isUnLockCamelot()) return taskWay::throughPortal(id);
    gSceneMgr->getScene().openViewEx(DungeonMap{.bAutoOpen = !gTaskMgr->guideLine.isGuideTaskOver()});
}

void toBuilding(const std::string& id) { taskWay::toLowBuilding(id, AtBuilding::Arrow); }

// This panel leads to these tasks only.
constexpr taskWay::Entry<TaskType> ways[] = {
    {TaskType::Story, toStages},
    {TaskType::Stage, toStages},
    {TaskType::LevelUp, toBuilding},
    {TaskType::Arena, taskWay::toArena},
};

void moveCamera(const std::string& id) {
    constexpr float afterTap = 0.1f;
    // The condition is worked out now and copied, so the delayed call does not depend on the
    // caller's id. Soldier keys go to the training ground, other keys to the building of the
    // condition.
    const auto move = [condition = GrowthCondition::of(id)] {
        if (taskWay::isSoldier(condition.key))
            tell(OpenBuildSelectView{.building = trainingGround, .arrowOnly = true});
        else
            taskWay::toGrowthBuilding(condition, AtBuilding::Arrow);
    };
    gSceneMgr->performWithDelay(move, afterTap);
}

constexpr taskWay::Entry<GrowthType> growthWays[] = {
    {GrowthType::HeroRank, taskWay::toHeroes},   {GrowthType::HeroStar, taskWay::toHeroes},
    {GrowthType::HeroLevel, taskWay::toHeroes},  {GrowthType::HeroSkill, taskWay::toHeroes},
    {GrowthType::LordLevel, taskWay::toLord},    {GrowthType::EquipStrength, taskWay::toLord},
    {GrowthType::EquipQuality, taskWay::toLord}, {GrowthType::Building, moveCamera},
    {GrowthType::Technology, moveCamera},        {GrowthType::Soldier, moveCamera},
};

void noteQuickGuide(const TaskLine& line) {
    GuideLine& guide = gTaskMgr->guideLine;
    const auto branch = guide.bolDoQuickBqGuide();
    // A main line needs the main guide; any other line must be the very task that the branch guide
    // names.
    const bool applies =
        line.kind == TaskKind::Main ? guide.bolDoQuickMqGuide() : branch && branch->id == line.id;
    // Written on each tap, so a line without a guide clears what an earlier tap left.
    guide.quickTaskGuideInfo = applies ? std::optional(GuideLine::Lead{line.id, line.kind}) : std::nullopt;
}

}  // namespace

std::optional<TaskLine> lineOf(TaskKind kind) {
    const TaskMgr::Tasks& tasks = gTaskMgr->getTaskData(kind);
    if (tasks.empty()) return {};
    return TaskLine::inPanel(kind == TaskKind::Grow ? tasks.front().id : gTaskMgr->getNowTaskId(kind));
}

// A growth line stays blank until its guide condition holds. A main line is blank while its task
// is an accepted LevelUp one and the player is in the city; outside the city the same line shows.
bool isBlank(const TaskLine& line) {
    if (line.kind == TaskKind::Grow) return !gTaskMgr->guideLine.isGoMainCityAndLvUpToThree();
    return line.kind == TaskKind::Main && line.state == TaskState::Accept &&
           taskRowOf(line.id).getType() == TaskType::LevelUp && UserLordMgr::isInCity();
}

void onTouchTaskLoad(const TaskLine& line) {
    noteQuickGuide(line);
    if (line.kind == TaskKind::Grow) {
        if (line.isComplete()) return gTaskMgr->requests.getTaskRewardRequest(line.id);
        taskWay::followIfAny(growthWays, GrowthCondition::of(line.id).type, line.id);
    } else if (line.state == TaskState::Accept) {
        taskWay::followIfAny(ways, taskRowOf(line.id).getType(), line.id);
    } else if (line.state != TaskState::Reward) {
        // Reached by main and branch lines that are neither accepted nor in the state Reward; a
        // tap on the latter does nothing further.
        showMsg("卡美洛已经删除");
    }
}

}  // namespace quickTaskLord
