/*
 * Turns game events into checks, and works out from a check the new state of a seven-day task.
 * regListener ties each event to a task type, checkOf fills in the numbers that the event carries,
 * and the signal passes the result on. For a seven-day task, bolCheckTypeMatch tells whether the
 * event reaches it, and checkTaskMatchLocal then gives its new state. An empty result means that
 * the task stays as it is, which is different from a state of 0.
 */
#include "game/task/TaskCheckMgr.h"

#include "core/messages/GlobalEvent.h"
#include "core/messages/Questions.h"
#include "game/arena/ArenaRankMessages.h"
#include "game/army/CityArmy.h"
#include "game/campaign/StageClearedMessages.h"
#include "game/campaign/tower/TowerMessages.h"
#include "game/city/CityMessages.h"
#include "game/city/CityMgr.h"
#include "game/guild/GuildMgr.h"
#include "game/hero/HeroChecks.h"
#include "game/hero/HeroEventMessages.h"
#include "game/hero/summon/SummonRecord.h"
#include "game/lord/UserLordMgr.h"
#include "game/lord/equip/EquipMessages.h"
#include "game/research/InstituteMessages.h"
#include "game/research/TechnologyMessages.h"
#include "game/task/ChallengeMessages.h"
#include "game/task/DeedMessages.h"
#include "game/task/TaskEventMessages.h"
#include "game/task/TaskTables.h"

#include <algorithm>
#include <map>

// --- From events to checks

namespace {

TaskCheck daily(int type) { return {.type = type, .isDaily = true}; }

/// Adds what the event tells to what is usual for its kind.
template <class Event>
TaskCheck checkOf(const Event& event, TaskCheck check) {
    // Each member is looked for at compile time, so an event without it keeps the usual value.
    // TRAIN_SOLDIER with num 50 gives type 6 and num 50, while COLLECT_RES, which has no members,
    // counts 1.
    if constexpr (requires { event.data; }) {
        check.battle = event.data;
        // A sweep of several battles counts as ten, however many it had.
        if constexpr (!std::is_same_v<Event, CHALLENGE_TENFB>)
            check.num = static_cast<int>(event.data["num"].whole(1));
    }
    if constexpr (requires { event.num; }) check.num = event.num;
    if constexpr (requires { event.type; }) check.summonType = static_cast<int>(event.type);
    if constexpr (requires { event.sword; }) check.sword = event.sword;
    return check;
}

}  // namespace

template <class Event>
void TaskCheckMgr::checkOn(TaskCheck usual) {
    // listening_ must exist by now, and the listener ends with it.
    gEvent->addTaskListener<Event>(*listening_,
                                   [this, usual](const Event& event) { checked(checkOf(event, usual)); });
}

/// A main or branch task that is complete counts as an event of its own type.
template <class Event>
void TaskCheckMgr::checkOnCompletion() {
    gEvent->addTaskListener<Event>(*listening_, [this](const Event& change) {
        if (change.task.isComplete()) checked(TaskCheck{.type = change.task.row().typeNumber()});
    });
}

void TaskCheckMgr::regListener() {
    // A new scope comes first: it ends the listeners of an earlier call, so that calling this
    // again doesn't double the counts.
    listening_ = std::make_unique<Scope>();

    checkOn<CHALLENGE_FB>(daily(1));
    checkOn<CHALLENGE_TENFB>({.type = 1, .isDaily = true, .num = 10});
    checkOn<COLLECT_RES>(daily(4));
    checkOn<TRAIN_SOLDIER>(daily(6));
    checkOn<CHALLENGE_TERRITORY>(daily(13));
    checkOn<STRENG_EQUIP>(daily(17));
    checkOn<USE_ALTAR>(daily(21));
    checkOn<CHALLENGE_DUNGEON>(daily(22));
    checkOn<RAIDS_DNF_EVENT>(daily(22));
    checkOn<CHALLENGE_ARENA>(daily(23));
    checkOn<HELP_ALLY>(daily(25));
    checkOn<GUILD_TECHOLOGY>(daily(26));
    checkOn<LOGIN_EVERYDAY>(daily(27));
    checkOn<PUB_DRAW>(daily(28));
    checkOn<ONLINE_REWARD>(daily(29));
    checkOn<CHALLENGE_GUILDBOSS>(daily(30));

    // isDaily stays false from here on, so these leave the daily tasks alone.
    checkOn<BUILDING_BUILD>({5});
    checkOn<BUILDING_LVUP>({5});
    checkOn<HERO_LVUP_MILITARY>({8});
    checkOn<HERO_LVUP_STAR>({10});
    checkOn<ADD_NEW_HERO>({11});
    // One raise of a hero sends two checks, as type 11 and as type 20.
    checkOn<HERO_LVUP>({11});
    checkOn<HERO_LVUP>({20});
    checkOn<LORD_LVUP>({12});
    checkOn<EQ_STRENG_LVUP>({17});
    checkOn<EQ_QUALITY_LVUP>({18});
    checkOn<HERO_MAXSKILL_LVUP>({20});
    checkOn<SOLDIER_LV_UP>({33});
    checkOn<TECHOLOGY_LVUP>({35});
    checkOn<TECHOLOGY_UNLOCK>({35});

    checkOn<EVENT_SUMMON_GROUP_BOSS>({41});
    checkOn<MYS_SHOP_BUY_ITEM>({46});
    checkOn<LORD_SWORD_UPGRADE>({49});

    checkOnCompletion<CHANGE_MAIN_TASK_STATE>();
    checkOnCompletion<CHANGE_BRANCH_TASK_STATE>();
}

// --- From a check to the state of a seven-day task

namespace {

/// The further check types that an event type reaches.
const std::map<int, std::vector<int>> CHECK_TYPE_TRANS = {
    {1, {35, 36, 45, 51, 52, 55}},
    {5, {48}},
    {13, {38, 54}},
    {22, {40}},
    {23, {37, 57}},
    {26, {42}},
    {28, {39}},
    {30, {41}},
    {31, {43, 56}},
    {33, {50}},
};

using Checked = const CheckedTask&;
using Check = const TaskCheck&;
using State = std::optional<std::int64_t>;

bool isWon(Check check) { return check.battle["win"].whole() == 1; }

bool clearsStage(Checked task, Check check) {
    // No answer to the question counts as not cleared, so the task just stays open.
    return isWon(check) && ask(IsStageCleared{task.condition}).value_or(false);
}

bool reachesRank(Checked task, Check check) {
    // A condition that is no whole number is read as rank 0.
    const int rank = static_cast<int>(text::toWhole(task.condition).value_or(0));
    return isWon(check) && ask(IsArenaRankAbove{rank}).value_or(false);
}

bool clearsFloor(Checked task, Check check) {
    return isWon(check) && ask(BolDnfLvMatch{task.condition}).value_or(false);
}

/// Whether a task without a progress bar is done, by its check type. The others are the server's to judge.
const std::map<int, bool (*)(Checked, Check)> yesOrNoChecks = {
    {27, [](Checked, Check) { return true; }},
    {35, clearsStage},
    {37, reachesRank},
    {40, clearsFloor},
    {45, clearsStage},
    {50, [](Checked task, Check) { return gCityArmy->bolSoldierLvMatch(task.condition); }},
};

State added(Checked task, Check check) { return task.state + check.num; }

// Counts wins on one stage: with state 2 and num 1, a win on the stage in pre_condition gives 3, a
// win elsewhere nothing.
State addedOnStage(Checked task, Check check) {
    return isWon(check) && check.battle["stage_id"].text() == task.pre_condition ? added(task, check)
                                                                                 : State();
}

State addedForTopSummon(Checked task, Check check) {
    return SummonRecord::bolTopSummon(static_cast<SummonRecord::Type>(check.summonType)) ? added(task, check)
                                                                                         : State();
}

// Takes the count from the battle and not from check.num, which is preset to 10 for a sweep of
// several. A sweep with num 5 in its data thus adds 5 here; without num a win adds 1.
template <DUNGEON_TYPE difficulty>
State addedWins(Checked task, Check check) {
    if (!isWon(check) || check.battle["dungeon_type"].whole() != int(difficulty)) return {};
    return task.state + check.battle["num"].whole(1);
}

// Never lowers the state: with 5 reached, a value of 3 or none gives 5, and 7 gives 7.
State raised(Checked task, std::optional<int> value) {
    return std::max<std::int64_t>(task.state, value.value_or(0));
}

/// The new state of a task with a progress bar, by its check type. The others add what the event counts.
const std::map<int, State (*)(Checked, Check)> progressChecks = {
    {8, [](Checked, Check) -> State { return hero::getMaxLvMitLvHeroId().value; }},
    {10, [](Checked, Check) -> State { return hero::getMaxStarHero().value; }},
    {12, [](Checked, Check) -> State { return gLordMgr->getLordLv(); }},
    {17, [](Checked, Check) -> State { return gLordMgr->equipment.getTopStrLvInAllEq(); }},
    {18, [](Checked, Check) -> State { return gLordMgr->equipment.getTopQltInAllEq(); }},
    {20, [](Checked, Check) -> State { return hero::getMaxSkillLvHero().value; }},
    {36, addedOnStage},
    {39, addedForTopSummon},
    {41, [](Checked task, Check) { return raised(task, gGuildMgr->boss.getGBossLv()); }},
    {42, [](Checked task, Check) { return raised(task, gGuildMgr->technology.getTechValue()); }},
    {44, [](Checked, Check) -> State { return {}; }},
    {48, [](Checked, Check) -> State { return gCityMgr->getCastleLv(); }},
    {49, [](Checked task, Check check) -> State { return check.sword.value_or(task.state); }},
    {51, addedWins<DUNGEON_TYPE::NOR>},
    {52, addedWins<DUNGEON_TYPE::ELITE>},
    {55, addedWins<DUNGEON_TYPE::HERO>},
};

}  // namespace

// The table is read in one direction. Event type 1 reaches the check types 1, 35, 36, 45, 51, 52
// and 55, but event type 35 reaches only 35. Check type 0 matches nothing, not even an event of
// type 0.
bool bolCheckTypeMatch(int eventType, int checkType) {
    const auto further = CHECK_TYPE_TRANS.find(eventType);
    return checkType != 0 && (checkType == eventType || (further != CHECK_TYPE_TRANS.end() &&
                                                         std::ranges::count(further->second, checkType) > 0));
}

// With a progress bar, type 4 has no entry of its own, so state 3 and num 1 give 4; type 12 takes
// the lord's level instead, whatever the state was. Without a bar, type 27 gives 1, and a type
// that is not in the table gives nothing. The result isn't capped at a target, since none is known
// here.
std::optional<std::int64_t> checkTaskMatchLocal(const CheckedTask& task, const TaskCheck& check) {
    if (task.progress_bar) {
        const auto own = progressChecks.find(task.task_ck_type);
        return own == progressChecks.end() ? added(task, check) : own->second(task, check);
    }
    const auto isDone = yesOrNoChecks.find(task.task_ck_type);
    return isDone != yesOrNoChecks.end() && isDone->second(task, check) ? State(1) : State();
}
