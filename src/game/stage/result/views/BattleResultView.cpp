/*
 * Shows how a battle ended and takes the player out of its scene afterwards. createBase() fills
 * the left side, keeps one of two leaving buttons and adds a victory or defeat panel; a victory
 * holds its menu back until the panel's rewards have come. The close and confirm buttons and the
 * debug timer end in onClose(), while a replay needs leave() alone. If the view is removed in
 * another way, the cleanup event runs `quitScene_` instead.
 */
#include "base/Log.h"
#include "core/DebugSwitches.h"
#include "core/Timer.h"
#include "core/language/LangManager.h"
#include "core/messages/Questions.h"
#include "engine/layout/Layout.h"
#include "engine/nodes/Sprite.h"
#include "game/guide/GuideBattleMessages.h"
#include "game/guide/GuideMessages.h"
#include "game/stage/UserBattleMgr.h"
#include "game/stage/result/ResultMessages.h"
#include "game/stage/result/views/DefeatPanel.h"
#include "game/stage/result/views/HarmRankPanel.h"
#include "game/stage/result/views/VictoryPanel.h"
#include "ui/dialogs/QVPanelBase.h"
#include "ui/icons/Busts.h"
#include "ui/screens/Controls.h"
#include "ui/screens/Views.h"
#include "ui/sound/MusicManager.h"
#include "ui/widgets/QVButton.h"

#include <utility>

namespace {

constexpr Size FRAME_SIZE{960, 469};
constexpr int victory = 1, defeat = 2;
constexpr const char* adviser = "10015";
constexpr const char* debugTimer = "DEBUG_BATTLE_TIMER";

/// The verdict on a battle, over its scene. However it goes, the player leaves that scene.
class BattleResultView : public QVPanelBase {
public:
    // A victory starts without closing on a tap outside and without telling of its entering;
    // showVictory() makes up for both. The base's options read `result` before it is moved, and
    // `win_` reads `result_`, so `result_` must stay declared ahead of `win_`. A result without
    // `win` counts as a defeat.
    explicit BattleResultView(BattleResultScreen result)
        : QVPanelBase({.size = FRAME_SIZE,
                       .maskAlpha = 80,
                       .closesOutside = result.data.win != victory,
                       .tellsEntering = result.data.win != victory}),
          result_(std::move(result)),
          win_(result_.data.win.value_or(defeat)) {}

    void onClose() override {
        // Where leave() refuses, this closes like any other dialog.
        if (!leave()) return QVPanelBase::onClose();
        gBattleMgr->quitBattleScene();
    }

private:
    /// A way that closes all views closes this one, too.
    void onNodeEvent(NodeEvent event) override {
        QVPanelBase::onNodeEvent(event);
        // The callback asks mayLeave() itself, so a cleanup outside a battle that may be left
        // quits nothing.
        if (event == NodeEvent::Cleanup) quitScene_();
    }

    void createBase() override {
        page_ = &add(Layout::load("battleResult.layout"));
        showLeftSide();
        bindButtons();
        if (win_ == victory)
            showVictory();
        else if (win_ == defeat)
            showOutcome(createDefeatPanel(), "lose", "Battle_Lose.mp3");
        else
            log::error("A battle's result is neither a victory nor a defeat: ", win_);
        // With this switch the view closes itself when the count, started at 3, has run down to 0.
        if ((*gDebug)["direct_fight"])
            gTimer->start(debugTimer, {.count = 3}, scope(), [this](const Timer::Tick& tick) {
                if (tick.counts <= 0) onClose();
            });
    }

    /// The lord or his adviser, unless the ranking of the guild's boss needs the room.
    void showLeftSide() {
        if (result_.harmRankData) {
            page_->part("ranking").add(createHarmRankPanel(*result_.harmRankData));
            return;
        }
        // The negative horizontal scale mirrors the figure. Anything but a victory shows the
        // adviser.
        Node& figure = page_->part("figure").add(createSkeletonById(win_ == victory ? "self" : adviser));
        figure.setAnchor(anchor::bottom);
        figure.setScale({-1, 1});
    }

    void bindButtons() {
        const auto type = result_.battle_type;
        // Both buttons call confirm(), and just one of them stays: a lost PVE_DNF or PVE_DUNGEON
        // battle keeps btnOk, all other results keep btnConfirm.
        const bool lostStage =
            win_ != victory && (type == BATTLE_TYPE::PVE_DNF || type == BATTLE_TYPE::PVE_DUNGEON);
        page_->part(lostStage ? "btnConfirm" : "btnOk").remove();
        auto& leaving =
            page_->part<QVButton>(lostStage ? "btnOk" : "btnConfirm").onClicked([this] { confirm(); });
        // Registered under one ID whichever button was kept, so users of the ID need not know the
        // case.
        gControls->registerControlID("btn_battle_confirm",
                                     {.ctrl = leaving, .onClickFunc = [this] { confirm(); }});

        page_->part<QVButton>("btnClose").onClicked([this] { onClose(); });
        page_->part<QVButton>("btnPlayBack").onClicked([this] { playBack(); }).setHitAreaWithChildren();
        page_->part<QVButton>("btnAnalysis")
            .onClicked([this] {
                if (gBattleMgr->mayLeave()) gBattleMgr->showDamageAnalysis(result_.data);
            })
            .setHitAreaWithChildren();
    }

    void showVictory() {
        // The panel must exist before the timer is set, because its duration() depends on how many
        // heroes and items it got. It is moved away only at the end, in showOutcome().
        auto panel =
            std::make_unique<VictoryPanel>(result_.data.star, getHeroGains(result_),
                                           filterDropItems(result_.data.item_list, {"lord_exp"}).item);
        page_->part("menu").setVisible(false);
        // Until then a tap beside the rewards was still meant for a hero of the battle.
        after(panel->duration(), [this] {
            // From here a victory behaves as other results do from the start; tellEntered() sends
            // what `tellsEntering` had held back.
            options_.closesOutside = true;
            page_->part("menu").setVisible(true);
            tellEntered();
        });
        showOutcome(std::move(panel), "win", "Battle_Win.mp3");
    }

    void showOutcome(std::unique_ptr<Node> panel, const char* flag, const char* sound) {
        page_->part("outcome").add(std::move(panel));
        // Russian has pictures of its own: "win" becomes battle_result_flag_win_ru.png there and
        // battle_result_flag_win.png in other languages.
        const char* language = gLanguage->getNowLang() == "ru" ? "_ru" : "";
        page_->part<Sprite>("flag").setPicture(text::of("battle_result_flag_", flag, language, ".png"));
        gMusic->playEffect(sound);
    }

    void onEnter() override {
        QVPanelBase::onEnter();
        if (result_.battle_id) tell(EnterBattleResult{*result_.battle_id});
    }

    void onScaleOver() override {
        if (win_ == defeat)
            gControls->registerControlID(
                "btn_battle_close", {.ctrl = page_->part("btnClose"), .onClickFunc = [this] { onClose(); }});
    }

    void confirm() {
        // The message goes out ahead of onClose(), which may already quit the scene. A battle
        // without an ID is confirmed silently.
        if (gBattleMgr->mayLeave() && result_.battle_id)
            tell(ClickBattleResultViewComfirmBtn{*result_.battle_id});
        onClose();
    }

    /// The scene to return to stays kept, for the result that follows the replay.
    void playBack() {
        // The data is checked first, because leave() has effects: with nothing to replay, the
        // timer and the return flag must stay untouched.
        if (gBattleMgr->getLastBattleData().data && leave()) gBattleMgr->replayLastBattle();
    }

    /// True once in a battle scene. The change of scene that follows removes the screen.
    bool leave() {
        // Nothing is changed before this check, so a refusal leaves the view fully usable.
        if (!gBattleMgr->mayLeave()) return false;
        gTimer->stop(debugTimer);
        tell(SetReturnCityFlag{.source = "BattleScene", .brId = result_.battle_id.value_or("")});
        return true;
    }

    const BattleResultScreen result_;
    const int win_;
    /// The session may end before the screen does.
    const Scoped<> quitScene_{gBattleMgr->scope(), [] {
                                  if (gBattleMgr->mayLeave()) gBattleMgr->quitBattleScene();
                              }};
    // Null until createBase() has loaded the layout, so nothing that runs earlier may use it.
    Layout* page_ = nullptr;
};

// The sample has four rows, one more than there are medals, and puts the player in the last of
// them.
const ViewRow<BattleResultView> row{
    "app.View.dungeon.BattleResultView",
    BattleResultScreen{.harmRankData = HarmRank{
                           .rows = {{"Aldous", 182400}, {"Brenna", 96310}, {"Gruff", 40177}, {"Mirel", 950}},
                           .my_rank = 4}}};

}  // namespace
