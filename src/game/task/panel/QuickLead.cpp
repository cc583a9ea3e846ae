/*
 * Decides what the quick-lead panel lists, which lines call for an arrow and what a tap does.
 * lineOf turns the current task of a kind into a TaskLine; the functions that take such a line
 * work on a snapshot that may lag behind gTaskMgr. follow sends growth tasks through growthWays
 * and accepted main and branch tasks through ways, while offered and completed ones go to talkTo.
 * Ways wrapped in inCity need a second tap when the first one comes from the world map.
 */
#include "game/task/panel/QuickLead.h"

#include "base/Log.h"
#include "core/language/LangManager.h"
#include "core/messages/Questions.h"
#include "core/player/GuideState.h"
#include "game/city/BuildingTable.h"
#include "game/city/CityMessages.h"
#include "game/city/CityMgr.h"
#include "game/general/HManagerCommand.h"
#include "game/guide/GuideTaskMessages.h"
#include "game/hero/NpcTable.h"
#include "game/lord/UserLordMgr.h"
#include "game/lord/talent/TalentMessages.h"
#include "game/research/TechnologyMessages.h"
#include "game/task/TaskLogicControler.h"
#include "game/task/TaskMgr.h"
#include "game/task/TaskTables.h"
#include "game/task/panel/TaskWays.h"
#include "game/world/WorldEnums.h"
#include "game/world/map/MapFocus.h"
#include "net/ProxyManager.h"
#include "net/gate/SLoginCommand.h"
#include "ui/prompts/Prompts.h"
#include "ui/scenes/TransitionView.h"
#include "ui/screens/NotificationCenter.h"

namespace quickLead {

namespace {

using taskWay::AtBuilding;

// Inclusive: main task 210 still gets an arrow, 211 does not.
constexpr int lastTaskWithArrow = 210;

/// From the world map the tap leads into the city, and no further.
template <void (*way)(const std::string& id)>
void inCity(const std::string& id) {
    UserLordMgr::isInCity() ? way(id) : gSceneMgr->enterMainCity(TransitionView::Guide);
}

void toBuilding(const std::string& id) { taskWay::toLowBuilding(id, AtBuilding::Buttons); }

void toCastle(const std::string&) { ask(LeadToBuilding{.build_id = building::castle, .selects = true}); }

void gatherFood(const std::string&) {
    if (checkCanEnterWorld())
        autoCollectRes(std::string(ResType::Foodstuff));
    else
        _GPHP<HManagerProxy>()->guideAutoCollectRes();
}

void showTechnology(const std::string& technology) {
    if (gCityMgr->buildings.hasBuilding(building::institute))
        _GSN(SHOW_RESEARCHINSTITUTEVIEW{{technology}});
    else
        tell(LeadToFreePlace{building::institute});
}

// Only the first need names the technology, and a task of this type must have at least one.
void toResearch(const std::string& id) { showTechnology(taskRowOf(id).getNeeds().front().first); }

constexpr taskWay::Entry<TaskType> ways[] = {
    {TaskType::Story, taskWay::toStage},
    {TaskType::Stage, taskWay::toStage},
    {TaskType::LevelUp, inCity<toBuilding>},
    {TaskType::Arena, taskWay::toArena},
    {TaskType::Gather, gatherFood},
    {TaskType::Build, inCity<toBuilding>},
    {TaskType::Train, inCity<taskWay::toBarracks>},
    {TaskType::Wear, taskWay::toEquipment},
    {TaskType::Research, inCity<toResearch>},
};

void toForge(const std::string&) { gLordMgr->forge.forgingView({}, ForgeType::Advance); }

void toGrowthBuilding(const std::string& id) {
    constexpr float afterTap = 0.05f;
    // The id is copied into the handler, because the caller's string may be gone when the delay
    // ends.
    gSceneMgr->performWithDelay(
        [id] { taskWay::toGrowthBuilding(GrowthCondition::of(id), AtBuilding::Buttons); }, afterTap);
}

void toInstitute(const std::string& id) { showTechnology(GrowthCondition::of(id).key); }

void toTalents(const std::string&) { _GSN(SHOW_LORDTALENTVIEW{}); }

constexpr taskWay::Entry<GrowthType> growthWays[] = {
    {GrowthType::HeroRank, taskWay::toHeroes},
    {GrowthType::HeroStar, taskWay::toHeroes},
    {GrowthType::HeroLevel, taskWay::toHeroes},
    {GrowthType::HeroSkill, taskWay::toHeroes},
    {GrowthType::LordLevel, taskWay::toLord},
    {GrowthType::EquipStrength, taskWay::toEquipment},
    {GrowthType::EquipQuality, inCity<toForge>},
    {GrowthType::Building, inCity<toGrowthBuilding>},
    {GrowthType::Soldier, inCity<toGrowthBuilding>},
    {GrowthType::Technology, inCity<toInstitute>},
    {GrowthType::Talent, toTalents},
};

void followGrowth(const std::string& id) {
    const Task* task = gTaskMgr->find(id);
    if (task && task->isComplete()) return gTaskMgr->requests.getTaskRewardRequest(id);
    if (!task) showMsg(Finished{_T("找不到任務id:").text + id});
    taskWay::follow(growthWays, GrowthCondition::of(id).type, id);
}

void talkTo(const std::string& npcId, const std::string& id, const char* step) {
    if (npcId.empty()) return log::info("nobody is there to ", step, " the task ", id);
    // The dialog opens only for people whose table row has castle 1; for others the tap does
    // nothing more here.
    if (npcs[npcId].castle == 1) showNPCDlg(npcId);
}

}  // namespace

std::array<TaskKind, 3> slots() {
    // Asks isGuideTaskFinish, while lineOf hides growth tasks by isGuideTaskOver; the order alone
    // does not say that a slot has a line.
    if (gTaskMgr->guideLine.isGuideTaskFinish()) return {TaskKind::Grow, TaskKind::Main, TaskKind::Branch};
    return {TaskKind::Main, TaskKind::Grow, TaskKind::Branch};
}

std::optional<TaskLine> lineOf(TaskKind kind) {
    if (kind == TaskKind::Grow && !gTaskMgr->guideLine.isGuideTaskOver()) return {};
    // An absent main task means that the main tasks are over only once task data is there; before
    // that, the ordinary path below is taken.
    if (kind == TaskKind::Main && gTaskMgr->hasTaskData() && !gTaskMgr->getNowMQTask())
        return TaskLine::afterMainTasks();
    return TaskLine::inPanel(gTaskMgr->getNowTaskId(kind));
}

bool needsArrow() {
    const Task* main = gTaskMgr->getNowMQTask();
    return main && main->number() <= lastTaskWithArrow && !isGuideLeading();
}

bool callsForArrow(const TaskLine& line) {
    // Within the limit of needsArrow, growth lines always call for an arrow and branch lines never
    // do. A main line does so when a person waits for it or when it is one of two fixed tasks.
    if (!needsArrow() || line.kind == TaskKind::Branch) return false;
    if (line.kind == TaskKind::Grow) return true;
    const int number = taskNumber(line.id);
    const bool waitsAtNpc = !line.isLocked && (line.state == TaskState::Get || line.isComplete());
    return waitsAtNpc || number == GuideLine::castleTask || number == LAST_GUIDE_TASK_ID;
}

void claimIfAutomatic(const TaskLine& line) {
    if (line.kind == TaskKind::Branch || taskRowOf(line.id).auto_reward != 1) return;
    // The line may be older than the hand-in.
    const Task* task = gTaskMgr->find(line.id);
    // A task that find no longer knows is not requested either.
    if (line.isComplete() && task && task->isComplete()) gTaskMgr->requests.getTaskRewardRequest(line.id);
}

void follow(const TaskLine& line) {
    if (line.kind == TaskKind::Grow) return followGrowth(line.id);
    // This line stands in for a missing main task, so it is handled before its state and table row
    // are read.
    if (line.isAfterMainTasks()) return inCity<toCastle>(line.id);
    // A locked task is led to its activity, not to a person, whatever its own state says; the
    // message below reports it as accepted, too.
    const TaskState state = line.isLocked ? TaskState::Accept : line.state;
    if (line.kind == TaskKind::Main) tell(ClickTaskViewMQ{{line.id, int(state)}});

    const TaskRow& row = taskRowOf(line.id);
    if (state == TaskState::Get) talkTo(row.npc_a, line.id, "offer");
    if (state == TaskState::Accept) taskWay::follow(ways, row.getType(), line.id);
    if (state == TaskState::Complete) talkTo(row.npc_b, line.id, "take back");
}

}  // namespace quickLead
