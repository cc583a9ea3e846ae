/*
 * Lets the player set up heroes for an expedition battle, with the wounds and the soldier pool
 * that the manager hands to the formation on entry. The fight button first counts the soldiers
 * that the squads lack and offers to buy them; with full squads, or when the offer is declined, it
 * starts the battle. The way back leads to the map, which loads the progress anew, so no result is
 * handled here.
 */
#include "core/language/LangManager.h"
#include "core/messages/GlobalEvent.h"
#include "core/player/NewDay.h"
#include "engine/layout/Layout.h"
#include "game/campaign/CampaignMessages.h"
#include "game/campaign/expedition/AncientEpMessages.h"
#include "game/campaign/expedition/ExpeditionMgr.h"
#include "game/campaign/expedition/ExpeditionTables.h"
#include "game/formation/FormationRequests.h"
#include "game/formation/LackPopMessages.h"
#include "game/formation/views/FormationPreWarView.h"
#include "game/stage/UserBattleMgr.h"
#include "ui/dialogs/QVMsgBox.h"
#include "ui/dialogs/ShowQuestion.h"
#include "ui/prompts/Prompts.h"
#include "ui/screens/Views.h"

namespace {

constexpr auto expeditionBattle = battle::BATTLE_TYPE::PVE_ANCIENT_EP;

// The scene is looked up when the way back is taken, not when the battle starts. The delayed call
// then opens the map in that same scene.
void openMap() {
    constexpr float delay = 0.5f;
    BaseScene& scene = gSceneMgr->getScene();
    scene.after(delay, [&scene] { scene.openViewEx(AncientEpMap{}); });
}

}  // namespace

/// The formation before a battle of the expedition: heroes bring their wounds, and all squads share one pool.
class AncientEpFmtPreView : public FormationPreWarView {
public:
    AncientEpFmtPreView()
        : FormationPreWarView(formationKind(FORMATION_TYPE::eAncientEpPre),
                              {.battleType = expeditionBattle}) {}

private:
    void getEnemyFormationData() override { requestEnemy({.pk_type = int(expeditionBattle)}); }

    void onEnter() override {
        // Comes before the base class's entry, so that this already finds the current pool and the
        // fallen heroes off their places.
        gExpeditionMgr->refreshFormation();
        FormationPreWarView::onEnter();
    }

    void onBuilt() override {
        constexpr Vec2 roomForPool{0, 24};
        FormationPreWarView::onBuilt();
        // The round is over, with its enemy, wounds and pool; the map beneath shows the next one.
        gEvent->addTaskListener<NewDay>(scope(), [this](const auto&) { QVPanelBase::onClose(); });
        // The tip moves by 24 to leave room for the line with the pool.
        Node& limitTip = page().part("fmtTips");
        limitTip.setPosition(limitTip.position() + roomForPool);
        auto& pool = page().add(Layout::load("ancientEpPool.layout")).part<Label>("soldierPool");
        const auto showPool = [this, &pool] {
            pool.setText(Finished{text::of(_TC("Expedition_tips1").text, " ", draft().supply().expedition)});
        };
        // Bound to the view's scope, because the function refers to the view and to a label on its
        // page.
        draft().changed.connect(scope(), showPool);
        // The signal tells of later changes only, so the first text is set here.
        showPool();
    }

    // A wounded hero may still fight; one whose `rate_hp` is 0 is refused with a message.
    bool mayPickUp(const HeroRecord& hero) override {
        if (hero.rate_hp <= 0) showMsg("Expedition_tips13");
        return hero.rate_hp > 0;
    }

    void onRuleClicked() override { showPlainRules(); }

    /// Offers to buy the soldiers that the squads lack.
    void onClickedDekaronMenu() override {
        // Two squads that lack 30 and 20 soldiers give 50. The lower bound of 0 keeps a squad
        // above the maximum from hiding what another lacks.
        int missing = 0;
        for (const auto& [id, hero] : draft().lineUp().heroes)
            missing += std::max(0, formation::SOLDIER_MAX_NUM - hero.soldier_num);
        if (missing == 0) return goToBattle();

        // After a purchase the player stays at the formation, and the dialog closes once the
        // soldiers are bought. The inner function keeps its own copy of `answer`, since it runs
        // after this one has returned. Any other button goes to battle with the squads as they
        // are.
        const auto answered = [this, missing](const MsgBoxAnswer& answer) {
            constexpr int buy = 1;
            if (answer.btnTag == buy)
                return gExpeditionMgr->buySoldiers(missing,
                                                   {answer.box->scope(), [answer] { answer.close(); }});
            goToBattle();
            answer.close();
        };
        const SupplySoldierPop question{
            .needItem = {.num = double(expedition_general::getBuySoldierPrice(missing))},
            .callback = Scoped<const MsgBoxAnswer&>(scope(), answered)};
        // The dialog is tied to this view's scope, since its answer works on this view.
        endWith(scope(), gSceneMgr->getScene().openViewEx(question));
    }

    void goToBattle() override {
        gBattleMgr->startBattleToServer({.battle_type = expeditionBattle,
                                         .form = draft().sentForm(),
                                         .form_json = changedFormJson(),
                                         .wayBack = {.opens = openMap}},
                                        whenAccepted());
    }
};

static const ViewRow<AncientEpFmtPreView> row{"app.View.Expedition.ancientEp.AncientEpFmtPreView",
                                              FormationAncientEpPre{}};
