/*
 * Ends the tutorial on the client. One step shows the reward and books it into the player's
 * counts; the other announces what the lord's level has unlocked and tells the rest of the game
 * that normal play begins.
 */
#include "game/task/NoviceReward.h"

#include "core/messages/Questions.h"
#include "core/player/FunctionUnlock.h"
#include "core/player/User.h"
#include "core/tables/ItemTable.h"
#include "game/guide/FunnelMessages.h"
#include "game/guide/GuideTaskMessages.h"
#include "game/hud/HudMessages.h"
#include "game/items/UserItemMgr.h"
#include "game/lord/NewFunction.h"
#include "game/lord/UserLordMgr.h"
#include "game/platform/PlatformMessages.h"
#include "game/task/NoviceRewardTable.h"
#include "game/task/TaskMgr.h"
#include "game/update/Updater.h"
#include "net/http/GameNetwork.h"
#include "ui/rewards/RewardMessages.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"
#include "ui/screens/NotificationCenter.h"

namespace {

/// No dialog tells of a new level while the tutorial leads.
void announceFunctions() {
    constexpr int firstLevel = 1;
    NewFunctions news;
    // Level 1 is passed as the start, since nothing was announced on the way up.
    for (const std::string& id : functions::getUnlockItem(gLordMgr->getLordLv(), firstLevel))
        news.functions.push_back(newFunctionOf(id));
    gSceneMgr->getScene().openViewSeq(news);
}

}  // namespace

void grantNoviceReward() {
    Data shown = Data::map();
    for (const auto& [code, count] : noviceReward::getItemInfo()) shown.set(code, count);
    gSceneMgr->getScene().openViewSeq(GainReward{shown});

    // The booking is tied to the last hand-in, with which the server has counted the reward, and
    // not to this moment.
    gNetwork->counts.bookAsOf(gTaskMgr->requests.lastHandIn(), [] {
        for (const auto& [code, count] : noviceReward::getItemInfo()) {
            // Currencies and items are booked by different calls, so the code decides which one
            // takes the count.
            if (item::isCurrency(code))
                gItemMgr->addMoney(code, count);
            else
                gItemMgr->addItem(code, count);
        }
    });
}

void leaveTutorial() {
    announceFunctions();
    tell(FunnelGuideOver{});
    tell(SetNeedStatistics{false});
    tell(SetGuideFinshEvent{});
    gUpdater->checkNeedPreDownload();
    _GSN(CHECK_QUICK_LEAD_TASK_GUIDE{});
}
