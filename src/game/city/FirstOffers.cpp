/*
 * Queues the views that greet a player on his first entry after a login, in a fixed order: the VIP
 * reward, at most one sale, then the prompt to bind the account.
 */
#include "game/city/FirstOffers.h"

#include "core/messages/Questions.h"
#include "core/player/GuideState.h"
#include "core/player/User.h"
#include "game/platform/ShieldMgr.h"
#include "game/settings/BindAcountMgr.h"
#include "game/shop/ShopMessages.h"
#include "game/update/MissingPackage.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"

namespace {

/// While parts of the game are still missing, they come first.
void offer(const ViewArguments& sale) {
    // The sale is dropped, not postponed, when the download opens.
    if (!openPackageDownload()) gSceneMgr->getScene().openViewSeq(sale);
}

}  // namespace

void offerAtFirstEntry(int castleLv) {
    Data player = gUser->getModuleData("actorInfo");
    // While the guide still runs, the flag stays set, so the offers remain for a later entry.
    if (!isGuideOver() || !player["isFirstLogin"].truth()) return;
    player.set("isFirstLogin", 0);
    gLocal->set(firstEnterCity, 1);

    gSceneMgr->getScene().openViewSeq(VipLoginReward{});
    if (!gShieldMgr->isIOSReviewe()) {
        // The limited sale wins over the random box, which must also be confirmed as buyable; no
        // answer counts as no.
        if (player["panic_buying"])
            offer(LimitSale{});
        else if (player["rand_gift_data"] && ask(CanBuyRandomBox{}).value_or(false))
            offer(RandomBox{});
    }
    if (castleLv >= 8) gBindAcount->checkBindAccountPrompt();
}
