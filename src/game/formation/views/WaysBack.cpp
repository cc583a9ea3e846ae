/*
 * Makes the functions that lead the player on after a battle for a stage or a guild boss. Each is
 * made before the battle and run after it.
 */
#include "game/formation/views/WaysBack.h"

#include "core/messages/Questions.h"
#include "game/campaign/CampaignMessages.h"
#include "game/campaign/DungeonMgr.h"
#include "game/guild/GuildMessages.h"
#include "game/guild/GuildMgr.h"
#include "game/hero/HeroMgr.h"
#include "game/lord/UserLordMgr.h"
#include "game/stage/UserBattleMgr.h"
#include "game/task/TaskMgr.h"
#include "ui/rewards/RewardMessages.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"

namespace {

void openAfterStage(DUNGEON_TYPE type, bool isFromItem) {
    // A main task whose reward is ready goes first: no view opens here then.
    if (gTaskMgr->bolMainTaskFinishAndCanGetReward(gTaskMgr->getNowMQTaskId()))
        return gDungeonMgr->setCurLeadTaskId();
    // When nobody answers the question, the map opens.
    if (!ask(IsAutoOpenMap{}).value_or(true)) return;
    if (!isFromItem) return void(gSceneMgr->getScene().openViewEx(DungeonMap{.type = type}));
    gHeroMgr->openAllRelevantView();
    gLordMgr->openAllRelevantView();
}

void showBossRewards() {
    Data rewards = Data::map();
    for (const auto& [id, count] : gBattleMgr->getLastBattleData().resultData->item_list)
        rewards.set(id, count);
    // No pop-up for a battle that brought no items.
    if (rewards.size() > 0) gSceneMgr->getScene().openView(GainReward{rewards});
}

}  // namespace

std::function<void()> formation::wayBackFromStage(DUNGEON_TYPE type) {
    // Read now and copied into the function, because the way the player came may have changed by
    // the time it runs.
    const bool isFromItem = gDungeonMgr->getCurLeadKind() == DungeonMgr::ByItemSource;
    return [=] {
        gDungeonMgr->setCurLeadStageId();
        openAfterStage(type, isFromItem);
        gLordMgr->showNewLevel();
    };
}

std::function<void()> formation::wayBackFromBoss() {
    return [] {
        if (!gGuildMgr->isMember()) return showBossRewards();  // the guild has put him out meanwhile
        gSceneMgr->getScene().openView(GuildMain{});
        // Hands over the function itself and doesn't call it; only a player outside the guild gets
        // the rewards directly.
        gSceneMgr->getScene().openView(GuildBossActivity{showBossRewards});
    };
}
