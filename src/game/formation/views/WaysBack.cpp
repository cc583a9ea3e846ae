#include "game/formation/views/WaysBack.h"

#include "core/messages/Questions.h"
#include "game/campaign/CampaignMessages.h"
#include "game/campaign/DungeonMgr.h"
#include "game/guild/GuildMessages.h"
#include "game/hero/HeroMgr.h"
#include "game/lord/UserLordMgr.h"
#include "game/task/TaskMgr.h"
#include "ui/rewards/RewardMessages.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/NextScene.h"
#include "ui/scenes/SceneMgr.h"

namespace {

void whenBack(std::function<void()> act) {
    gNextScene->openViewInNextScene(gSceneMgr->getScene().getSceneId(), std::move(act));
}

}  // namespace

void formation::comeBackFromStage() {
    whenBack([] {
        const int lead = gDungeonMgr->getCurLeadKind();
        if (lead == DungeonMgr::ByMap) gDungeonMgr->setCurLeadStageId();
        if (gTaskMgr->bolMainTaskFinishAndCanGetReward(gTaskMgr->getNowMQTaskId()))
            return gDungeonMgr->setCurLeadTaskId();
        if (!ask(IsAutoOpenMap{}).value_or(true)) return;
        if (lead != DungeonMgr::ByItemSource) return void(gSceneMgr->getScene().openViewEx(DungeonMap{}));
        gHeroMgr->openAllRelevantView();
        gLordMgr->openAllRelevantView();
    });
}

void formation::comeBackFromBoss(Data rewards) {
    whenBack([rewards] {
        const auto showRewards = [rewards] {
            if (rewards.size() > 0) gSceneMgr->getScene().openView(GainReward{rewards});
        };
        gSceneMgr->getScene().openView(GuildMain{});
        if (!gSceneMgr->getScene().openView(GuildBossActivity{showRewards})) showRewards();
    });
}
