/*
 * Decides whether a hint is due, by looking up a check by its name and asking the managers for the
 * player's present state. The checks share one signature, and plain adapts those that need neither
 * the hint nor the screen. Most only read; the hero checks also leave their chosen hero in
 * heroTabInfo, where the rest of the hint can find him. Nothing is cached, so an answer holds only
 * for the moment of the call.
 */
#include "game/guide/hints/HintChecks.h"

#include "core/messages/Questions.h"
#include "core/player/FunctionUnlock.h"
#include "game/activity/ActivityMgr.h"
#include "game/activity/ActivityStateMessages.h"
#include "game/arena/ArenaMgr.h"
#include "game/army/CityArmy.h"
#include "game/guide/hints/GuideWeakHelp.h"
#include "game/guide/hints/HintTable.h"
#include "game/hero/HeroChecks.h"
#include "game/hero/HeroViewMessages.h"
#include "game/lord/UserLordMgr.h"
#include "game/stage/BattleOffers.h"
#include "game/stage/UserBattleMgr.h"
#include "game/task/TaskMgr.h"

namespace {

// Counts what the player has done so far; the checks for a first time compare it with 0 or 1.
std::int64_t actorCount(const char* name) { return gUser->getModuleData("actorInfo")[name].whole(); }
bool isUnlocked(const char* function) { return functions::boolUnlock(function, true); }

// --- Lord and heroes

bool canWearFirstPiece(const HintRow& hint, GuideWeakHelp& help) {
    const Data& tip = help.getFloatMsgData();
    // Only MG1 needs the float message on the screen, and it must name both an id and an eqId. For
    // other hints an unworn first piece is enough.
    const bool isTipShown = !tip["id"].text().empty() && !tip["eqId"].text().empty();
    return gLordMgr->equipment.checkFirstEquip() && (hint.id != "MG1" || isTipShown);
}

bool canWearFirstTitle(const HintRow&, GuideWeakHelp& help) {
    constexpr const char* newTitle = "FM_NEW_TITLE";
    // A title must be gained and none worn. An unknown answer about the first title counts as no,
    // while a float message without a tip_type passes as a new title; only a message of another
    // type blocks the hint.
    return gLordMgr->titles.bolGainFirstTitle().value_or(false) && !gLordMgr->titles.isWearLordTitle() &&
           help.getFloatMsgData()["tip_type"].text(newTitle) == newTitle;
}

bool isMountOpen() { return functions::bolUnlockByLordLv("MOUNT"); }

/// Some hero can do this, and the hero screen shows no other one. He becomes the target.
bool canHero(const char* deed, GuideWeakHelp& help) {
    const auto able = hero::bolEixtHeroCanDo(deed);
    // If no hero screen answers, the able hero stands in for the answer and the comparison holds.
    // If the screen shows someone else, the check fails, even if that hero could do the deed too,
    // because only the one that was found is compared.
    const bool isMet = able && ask(CurHeroOfMainView{}).value_or(*able) == *able;
    // Written on failure as well, so that no target from an earlier check remains.
    help.heroTabInfo.tag_h_id = isMet ? *able : "";
    return isMet;
}

// --- Battles

bool isArenaOpen() { return functions::bolUnlockByLordLv("ARENA"); }
// This and isArenaTried split an open arena at the first attack: 0 attacks here, 1 or more there.
// While the arena is closed both are false.
bool isArenaUntried() { return isArenaOpen() && actorCount("arena_attack") == 0; }
bool isArenaTried() { return isArenaOpen() && actorCount("arena_attack") >= 1; }

// Shared by the hints for the first win and the first defeat, each with its own counter.
template <bool won>
bool wasFirstArenaResult() {
    // Held by reference and tested before use, since a battle may have no result yet. Any win
    // value but 1 is a defeat: with won false and a win of 2, the comparison holds, and
    // arena_attack_failure must then be exactly 1. A second defeat makes it 2, and the hint is no
    // longer due.
    const auto& result = gBattleMgr->getLastBattleData().resultData;
    return isArenaOpen() && gBattleMgr->getBattleType() == battle::BATTLE_TYPE::PVP_ARENA && result &&
           (result->win == 1) == won && actorCount(won ? "arena_attack_win" : "arena_attack_failure") == 1;
}

bool isDungeonOpen() { return functions::bolUnlockByLordLv("DUNGEON"); }
// True only while the count is exactly 1, so a second win ends it.
bool hasWonFirstIsland() { return isUnlocked("ISRES") && actorCount("island_win") == 1; }

bool canSwitchAutoFightOn() {
    // Bound to a single battle, and only while it is on the screen with auto fight off.
    return GuideWeakHelp::getCurSceneId() == SceneId::BattleScene &&
           gBattleMgr->getLastBattleStarOptions().b_id == "BR2_2" && !gAutoFight->isOn();
}

// --- Tasks

bool hasUndoneTask() {
    // Special main tasks of the guide line suppress this hint, even if a task is undone.
    return !gTaskMgr->guideLine.bolSpecialGuideMainTask() && gTaskMgr->bolExistUndoneTask();
}
// Without a current main task there is no level to compare, so the answer is false.
bool isMainTaskTooHigh() { return gTaskMgr->getNowMQTask() && !gTaskMgr->guideLine.bolMainTaskLvMatch(); }
bool isVipTaskDone() { return gTaskMgr->bolFinishTask("MQ_201"); }

// Holds only while this very task is the current one and the soldiers don't match yet; either
// change ends the hint.
bool isSoldierDue(const char* task, const char* soldier) {
    return gTaskMgr->getNowGDTaskId() == task && !gCityArmy->bolSoldierLvMatchBySId(soldier, 2);
}
bool isInfantryDue() { return isSoldierDue("GD_621", "S1"); }
bool isArcherDue() { return isSoldierDue("GD_631", "S2"); }
bool isRiderDue() { return isSoldierDue("GD_641", "S3"); }

// --- What an idle player could do

template <bool withAttacks>
bool hasNoTask() {
    // The two forms exclude each other: with 3 arena attacks left only the true form can hold,
    // with 0 only the false one. An undone task rules out both.
    return !gTaskMgr->bolExistUndoneTask() && (gArenaMgr->getAttackNums() > 0) == withAttacks;
}

bool isActivityOn(const HintRow& hint, GuideWeakHelp&) {
    constexpr int warIsOn = 5;
    // A hint without a parameter gets an empty name, which is neither activity and so ends in
    // false.
    const std::string activity = hint.checkParam.empty() ? "" : hint.checkParam.front();
    const bool isBoss = activity == "GuildBoss";
    if (!isBoss && activity != "GroupWar") return false;
    // The boss is asked for as 5 and the war as 6. No answer counts as closed.
    const auto entry = ask(ActivityEntryState{isBoss ? "5" : "6"});
    if (!entry || !entry->isOpen) return false;
    // The two activities are judged by different fields: the boss needs time left and an lv below
    // the lord's level, the war needs its time_part to be 5.
    return isBoss ? entry->last_time > 0 && entry->lv < gLordMgr->getLordLv() : entry->time_part == warIsOn;
}

bool hasLoginReward() {
    const ActivityMgr& rewards = *gActivityMgr;
    // One of the three rewards is enough, but the function must be unlocked first.
    return isUnlocked("LODIN") && (rewards.isGrowUpRewardEnabled() || rewards.isLoginRewardEnabled() ||
                                   rewards.isOnlineRewardEnabled());
}

/// For checks that need neither the hint nor the screen.
template <bool (*check)()>
bool plain(const HintRow&, GuideWeakHelp&) {
    // The check is a template argument, so each use becomes a function of its own that fits the
    // HintCheck signature.
    return check();
}

// Several names may share a check, such as checkSoldierDlg and checkUpInfantry; changing that
// function changes both hints. The lambdas capture nothing, which lets them stand here as plain
// function pointers.
constexpr std::pair<std::string_view, HintCheck> checks[] = {
    {"checkFstLordEquip", canWearFirstPiece},
    {"checkFstEqTitle", canWearFirstTitle},
    {"checkFstRideLordMount", plain<isMountOpen>},
    {"checkFstRideLordMountEnd", plain<isMountOpen>},
    {"checkFstUpgradeHeroSkl", [](auto&, auto& help) { return canHero("lv_up_skl", help); }},
    {"checkFstUpAscendHeroMit", [](auto&, auto& help) { return canHero("lv_up_mit", help); }},
    {"checkFstUpStarHero", [](auto&, auto& help) { return canHero("lv_up_star", help); }},
    {"checkFstUpgradeHeroTeamSkl", [](auto&, auto& help) { return canHero("lv_up_team_skl", help); }},
    {"checkFstUnlockArena", plain<isArenaOpen>},
    {"checkFstArenaEnter", plain<isArenaUntried>},
    {"checkFstPkArena", plain<isArenaUntried>},
    {"checkFstPkArenaEnd", plain<isArenaTried>},
    {"checkFstPkArenaWin", plain<wasFirstArenaResult<true>>},
    {"checkFstPkArenaLose", plain<wasFirstArenaResult<false>>},
    {"checkFstUnlockDnf", plain<isDungeonOpen>},
    {"checkFstDungeonEnter", plain<isDungeonOpen>},
    {"checkFstOccupyResPoint", plain<hasWonFirstIsland>},
    {"checkFstBatIslandEnd", plain<hasWonFirstIsland>},
    {"checkAutoBatSwitch", plain<canSwitchAutoFightOn>},
    {"checkUndoneTaskForStandby", plain<hasUndoneTask>},
    {"checkTaskLvMatch", plain<isMainTaskTooHigh>},
    {"checkVipGuide", plain<isVipTaskDone>},
    {"checkSoldierDlg", plain<isInfantryDue>},
    {"checkUpInfantry", plain<isInfantryDue>},
    {"checkUpArcher", plain<isArcherDue>},
    {"checkUpRider", plain<isRiderDue>},
    {"checkMainTaskAvailable", [](auto&, auto&) { return false; }},
    {"checkArenaForStandby", plain<hasNoTask<true>>},
    {"checkDnfForStandby", plain<hasNoTask<false>>},
    {"checkActivitiesForStandby", isActivityOn},
    {"checkLoginReward", plain<hasLoginReward>},
};

}  // namespace

// Compares the whole name, capitals included. An unknown name gives null, so the result must be
// tested before it is called.
HintCheck findHintCheck(std::string_view name) {
    for (const auto& [known, check] : checks)
        if (known == name) return check;
    return nullptr;
}
