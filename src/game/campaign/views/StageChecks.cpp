/*
 * Decides whether a battle or a sweep may start, and otherwise shows the player a way on.
 * checkCanRaids looks for tickets first and passes to checkCanStartBattle, which looks at stamina
 * and then at attempts. A false answer is final for that call, even if a purchase follows; the
 * caller's cue then starts a new try. Boxes and requests hang on the manager's scope, not on the
 * calling view's.
 */
#include "game/campaign/views/StageChecks.h"

#include "base/Undo.h"
#include "core/language/LangManager.h"
#include "game/campaign/CampaignMessages.h"
#include "game/campaign/DungeonMgr.h"
#include "game/campaign/StageRuleTables.h"
#include "game/items/lists/ItemListMessages.h"
#include "game/lord/UserLordMgr.h"
#include "game/shop/ItemSellTable.h"
#include "game/shop/views/QVPurchaseMsgBox.h"
#include "ui/prompts/Prompts.h"

namespace {

void offerStamina() {
    createMsgBox(gDungeonMgr->scope(), {.text = "boss_tips12"}, [](const MsgBoxAnswer& answer) {
        gDungeonMgr->openView(
            UseItemOfType{.showKind = UseItemOfType::UnderStamina, .item_type = ITEM_TYPE::PW});
        answer.close();
    });
}

// The box may be null, and it may be gone before the answer comes, so the callbacks hold it
// weakly. It closes on either answer, but the cue runs only if the tickets are there.
void buyTickets(int count, QVPurchaseMsgBox* shown, const Scoped<>& bought) {
    if (shown) shown->setOnRequest(true);
    const Undo rest(gDungeonMgr->scope(), [box = Weak(shown)] {
        if (box) box->setOnRequest(false);
    });
    const auto answered = [box = Weak(shown), bought, rest](bool hasThem) {
        if (box) box->onClose();
        if (hasThem) bought();
    };
    gDungeonMgr->buyRaidsItems(count, {gDungeonMgr->scope(), answered});
}

void offerTickets(int count, const Scoped<>& bought) {
    const PurchaseOptions offer{
        .box = {.text = _T("copy_tips12", count), .prompt_key = "promp_key_dungeon_purchase_raids"},
        .num = itemSell[DungeonMgr::RAID_ID].D_purchase * count};
    createPurchaseBox(gDungeonMgr->scope(), offer, [count, bought](const MsgBoxAnswer& answer) {
        // Only the button with tag 1 buys; other answers just close the box.
        if (answer.btnTag != 1) return answer.close();
        buyTickets(count, static_cast<QVPurchaseMsgBox*>(answer.box), bought);
    });
}

}  // namespace

bool checkCanStartBattle(const StageAttempt& attempt) {
    // Stored before the checks, so a refused attempt is remembered as well.
    gDungeonMgr->setLastStageBattleData(attempt);
    // The whole attempt must be covered: 6 battles at 10 stamina need 60.
    if (!gLordMgr->stamina.isPowerEnough(attempt.count *
                                         barrier_reward::getWinPowerCostById(attempt.stage_id))) {
        offerStamina();
        return false;
    }
    const DungeonProgress progress = gDungeonMgr->progress();
    if (progress.getBattleCountByTypeAndSId(attempt.stage_id).retain() >= attempt.count) return true;
    // Too few attempts lead to the reset dialog while a reset is left, otherwise to a message.
    if (progress.getResetCountByTypeAndSId(attempt.stage_id).retain() > 0)
        gSceneMgr->getScene().openViewEx(StageReset{attempt.stage_id});
    else
        showMsg(_T("copy_tips5"));
    return false;
}

bool checkCanRaids(const StageAttempt& attempt, Scoped<> bought) {
    // With 10 wanted and 7 in the bag, 3 are offered.
    const int missing = attempt.count - gDungeonMgr->getRaidsItemNum();
    if (missing <= 0) return checkCanStartBattle(attempt);
    offerTickets(missing, bought);
    return false;
}
