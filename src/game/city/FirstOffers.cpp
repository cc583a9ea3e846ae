#include "game/city/FirstOffers.h"

#include "game/activity/ActivityMessages.h"
#include "game/core/BaseScene.h"
#include "game/core/GuideState.h"
#include "game/core/LocalData.h"
#include "game/core/Questions.h"
#include "game/core/SceneMgr.h"
#include "game/core/User.h"
#include "game/platform/PlatformMessages.h"
#include "game/shop/ShopMessages.h"

namespace {

constexpr LocalNumber firstEnterCity{"FIRST_ENTER_CITY", 0};

/// While parts of the game are still missing, they come first.
void offer(const ViewArguments& sale) {
    BaseScene& scene = gSceneMgr->getScene();
    if (ask(IsNeedDownloadPackage{}).value_or(false))
        scene.openView(BigPackageMain{});
    else
        scene.openViewSeq(sale);
}

}  // namespace

void offerAtFirstEntry(int castleLv) {
    Data player = gUser->getModuleData("actorInfo");
    if (!isGuideOver() || !player["isFirstLogin"].truth()) return;
    player.set("isFirstLogin", 0);
    gLocal->set(firstEnterCity, 1);

    gSceneMgr->getScene().openViewSeq(VipLoginReward{});
    if (!ask(IsStoreReview{}).value_or(false)) {
        if (player["panic_buying"])
            offer(LimitSale{});
        else if (player["rand_gift_data"] && ask(CanBuyRandomBox{}).value_or(false))
            offer(RandomBox{});
    }
    if (castleLv >= 8) tell(CheckBindAccountPrompt{});
}
