/*
 * Shows the enemy beside the player's own formation and starts the battle from there. The enemy
 * comes from the stage tables, the user's guild data or a request to the server, depending on the
 * battle type, and every source ends in `onEnemyFormationViewDataCallBack`. That may happen before
 * or after the thumbnail exists, so `enemy_` keeps the data for both cases. `goToBattle` then
 * chooses between the stage battle, the boss battle and a plain save.
 */
#include "game/formation/views/FormationPreWarView.h"

#include "base/Text.h"
#include "core/messages/Questions.h"
#include "core/player/PlayerMessages.h"
#include "engine/layout/Layout.h"
#include "game/campaign/StageTables.h"
#include "game/formation/FormationMgr.h"
#include "game/formation/views/FormationAreaThumbPanel.h"
#include "game/formation/views/WaysBack.h"
#include "game/guide/GuideFormationMessages.h"
#include "game/stage/UserBattleMgr.h"
#include "ui/prompts/Prompts.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"
#include "ui/screens/Controls.h"

namespace {

const ViewRow<FormationPreWarView> row{
    "app.battle.formation.view.FormationPreWarView",
    FormationPreWar{{.battleType = BATTLE_TYPE::PVE_DUNGEON, .stageData = {.index = "BR1_4"}}}};

// Turns the guild data's map of place to hero id into an enemy formation. Its soldiers are left
// unset, and its strength is a text that isn't meant for calculation.
EnemyFormation bossFormation() {
    EnemyFormation boss{.hsword = "???"};
    const Data form = gUser->getModuleData("guildInfo")["groupActivity"]["group_boss"]["boss_form"];
    // A key that is no whole number counts as 0, and an entry goes in only if `isPlace` accepts
    // its number. Bad keys therefore don't stop the loop.
    for (const auto& [key, hero] : form.entries())
        if (const auto place = text::toWhole(key).value_or(0); formation::isPlace(place))
            boss.order[int(place)] = {.id = hero.text(), .soldier_id = std::nullopt};
    return boss;
}

}  // namespace

FormationPreWarView::FormationPreWarView(const FormationPreWar& options)
    : FormationPreWarView(formationKind(FORMATION_TYPE::ePreWar), options.battleInfo) {}

FormationPreWarView::FormationPreWarView(FormationKind kind, PreWarBattle battleInfo)
    : FormationViewBase(std::move(kind)), battle_(std::move(battleInfo)) {}

void FormationPreWarView::createBase() {
    // The area is shifted 70 to the left after the base has loaded the page, because the part
    // doesn't exist before that.
    constexpr Vec2 roomForThumb{-70, 0};
    FormationViewBase::createBase();
    Node& area = page().part("area");
    area.setPosition(area.position() + roomForThumb);
}

void FormationPreWarView::onBuilt() {
    Layout& corner = page().add(Layout::load("formationEnemyCorner.layout"), 1);
    thumb_ = &corner.part("thumb").make<FormationAreaThumbPanel>();
    thumb_->setName("btnEnemy");
    thumb_->align(anchor::rightTop, {});
    // The enemy may have arrived before this panel was made, so what is stored by now is shown
    // here. Later arrivals reach the panel through the callback.
    thumb_->show(enemy_);
    thumb_->clicked.connect(scope(), [this] {
        // The comparison gets the shared draft itself, so it works on the same formation as this
        // editor and not on a copy.
        gSceneMgr->getScene().openViewEx(FormationCompare{sharedDraft(), enemy_});
    });
    gQuestions->obey<showFmtThumbLight>(scope(),
                                        [this](const auto& light) { thumb_->showRectLight(light.flag); });

    constexpr float margin = 40;
    // The registered area is 40 wider and 40 higher than the button, so a button of 200 by 80 is
    // registered as 240 by 120.
    Node& challenge = getMenuBtnByTag(MENU_TAG::eDekaron);
    const Size size = challenge.size();
    gControls->registerControlID(
        "btn_warF_challenge", {.ctrl = challenge, .size = Size{size.width + margin, size.height + margin}});
    gControls->registerControlID("btn_enemyF", {.ctrl = *thumb_});
    // Told last, when the button and the thumbnail are registered under their control names.
    tellEntered();
}

// --- The enemy

void FormationPreWarView::getEnemyFormationData() {
    // The two arenas differ in the field that carries the type: `type` for the one, `pk_type` for
    // the other. Stage and boss answer at once, without a request. An unknown type leaves the
    // enemy empty unless a derived screen overrides this.
    const int type = int(battle_.battleType);
    switch (battle_.battleType) {
        case BATTLE_TYPE::PVP_ARENA:
            return requestEnemy({.type = type, .rank = battle_.rank});
        case BATTLE_TYPE::PVP_CROSS_ARENA:
            return requestEnemy({.pk_type = type, .rank = battle_.rank});
        case BATTLE_TYPE::PVE_DUNGEON:
            return onEnemyFormationViewDataCallBack(
                barrier::getEnemyFormationBySId(battle_.stageData.index.value_or("")));
        case BATTLE_TYPE::PVE_BOSS:
            return onEnemyFormationViewDataCallBack(bossFormation());
        default:
            return;
    }
}

void FormationPreWarView::requestEnemy(const ViewEnemyFormation& request) {
    gFormationMgr->requestEnemyFormationViewData(
        request, {scope(), [this](const EnemyFormation& enemy) { onEnemyFormationViewDataCallBack(enemy); }});
}

void FormationPreWarView::onEnemyFormationViewDataCallBack(const EnemyFormation& enemy) {
    enemy_ = enemy;
    // Before `onBuilt` there is no thumbnail yet, and storing the enemy is enough.
    if (thumb_) thumb_->show(enemy_);
    if (battle_.battleType != BATTLE_TYPE::PVP_ARENA && battle_.battleType != BATTLE_TYPE::PVP_CROSS_ARENA)
        return;
    const double sword = Data(enemy.hsword).number();
    if (battle_.sword < sword) showMsg("GP_tips1");
    if (battle_.onSwordChange) battle_.onSwordChange(sword);
}

// --- The battle

void FormationPreWarView::goToBattle() {
    if (battle_.battleType == BATTLE_TYPE::PVE_DUNGEON) return fightStage();
    // The boss battle is given no `whenAccepted` listener, so its change is stored by the `save`
    // that follows. A stage has returned before this, since its own listener takes care of the
    // change.
    if (battle_.battleType == BATTLE_TYPE::PVE_BOSS) fightBoss();
    save();
}

/// During the tutorial the server gets the formation even when it is unchanged.
void FormationPreWarView::fightStage() {
    const PreWarStage& stage = battle_.stageData;
    if (stage.index) tell(ClickFormationPreWarViewBRToBattle{*stage.index});
    // If nobody answers the question, the tutorial counts as finished and an unchanged formation
    // sends no `form_json`.
    const bool isGuided = !ask(IsGuideTaskFinish{}).value_or(true);
    gBattleMgr->startBattleToServer({.battle_type = BATTLE_TYPE::PVE_DUNGEON,
                                     .dungeon_type = stage.type,
                                     .b_id = stage.index,
                                     .map_id = stage.map_id,
                                     .form = draft().sentForm(),
                                     .form_json = isGuided ? draft().lineUp().formJson() : changedFormJson(),
                                     .dc_lv = stage.dc_lv,
                                     .wayBack = {.opens = formation::wayBackFromStage(stage.type)}},
                                    whenAccepted());
}

void FormationPreWarView::fightBoss() {
    gBattleMgr->autoBattle({.form = draft().sentForm(), .form_json = changedFormJson()},
                           {.opens = formation::wayBackFromBoss()});
}
