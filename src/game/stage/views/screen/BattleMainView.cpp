/*
 * Puts the battle screen together and passes messages between its parts. The clock's signals reach
 * the field and the camera here, and the tutorial's events go back to the clock, which holds the
 * battle while they are handled. Orders from the rest of the game arrive in `obeyOrders` and are
 * bound to this node's scope. The order in the constructor matters: signals are connected before
 * the loop starts, and the top bar exists before the rooms that use it. Entering the scene then
 * registers the controls and tells the tutorial.
 */
#include "game/stage/views/screen/BattleMainView.h"

#include "battle/BattleBase.h"
#include "core/DebugSwitches.h"
#include "core/SystemSetting.h"
#include "core/messages/PlotEvents.h"
#include "core/messages/Questions.h"
#include "core/player/SessionStart.h"
#include "engine/Engine.h"
#include "engine/device/Phone.h"
#include "engine/nodes/Keys.h"
#include "game/gm/BattleDebugMessages.h"
#include "game/hero/ConfigManager.h"
#include "game/stage/BattleMapTable.h"
#include "game/stage/BattleMusicMgr.h"
#include "game/stage/BattleOffers.h"
#include "game/stage/BattleScreenMessages.h"
#include "game/stage/settings/BattleSetMgr.h"
#include "game/stage/views/field/BattleFieldView.h"
#include "game/stage/views/screen/BattleDrops.h"
#include "game/stage/views/screen/BattleMapView.h"
#include "game/stage/views/screen/BattleSkillBar.h"
#include "game/stage/views/screen/BattleTopBar.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"
#include "ui/screens/Controls.h"
#include "ui/sound/MusicManager.h"
#include "ui/widgets/QVButton.h"

using namespace battle;
using Pause = BattleClock::Pause;

namespace {

const SessionStart shown("battle screen", {[](const Scope& session) {
                             gQuestions->obey<EnterBattleStage>(session, [](const EnterBattleStage& stage) {
                                 gSceneMgr->addView(std::make_unique<BattleMainView>(stage));
                             });
                         }});

constexpr int dragOrder = 128;
/// The opening move of the camera follows the player's teams to where the camps meet.
constexpr Vec2 openingPoint{850, 520};
constexpr float openingSpeed = 100;

}  // namespace

// `battle_` refers into `stage_`, the camera takes `move_con_` and the clock takes `battle_`, so
// these members must stay declared in this order.
BattleMainView::BattleMainView(EnterBattleStage stage)
    : stage_(std::move(stage)),
      battle_(*stage_.battle),
      move_con_(make<Node>()),
      ui_con_(make<Node>()),
      camera_(move_con_),
      clock_(battle_, *this) {
    gBattleSetMgr->setEffect();
    startSound();
    move_con_.make<BattleMapView>(chooseMap(stage_.start.mapId));
    field_ = &move_con_.make<BattleFieldView>(stage_.battle);
    followClock();  // before the other rooms, so that the field has shown an event when they hear it

    // Made before the skill bar and the drops: the one asks it whether taps count, the other sends
    // its loot to the bar's counters.
    topBar_ = &make<BattleTopBar>(stage_.start, battle_, clock_);
    skillBar_ = &ui_con_.make<BattleSkillBar>(battle_, clock_, [this] { return !topBar_->isButtonPaused(); });
    if (!isPvp(stage_.start.extInfo.battle_type))
        ui_con_.make<BattleDrops>(battle_, clock_, *field_, *topBar_);
    takeDrags();
    obeyOrders();
    // Comes after the rooms have connected to the clock, so that none misses the first events.
    clock_.startLoop();
    if (gBattleSetMgr->isOn(BattleSwitch::cameraFollow)) camera_.moveScreen(openingPoint, openingSpeed);
}

void BattleMainView::startSound() const {
    std::vector<std::string> heroModels;
    for (const TeamInfo& team : battle_.teams())
        if (const auto model = gConfig->getImgById(team.heroId)) heroModels.push_back(*model);
    gBattleMusicMgr->init(heroModels);
    gBattleMusicMgr->settings.canPlayBattleBgMusic ? gMusic->playMusic("warbg.mp3") : gMusic->stopMusic();
}

void BattleMainView::followClock() {
    clock_.happened.connect(scope(), [this](const BattleEvent& event) { show(event); });
    clock_.skipped.connect(scope(), [this] { field_->showLastState(); });
    clock_.castBegun.connect(scope(), [this](const Cast& cast) { showCast(cast); });
    clock_.pauseChanged.connect(scope(), [this](Pause pause) {
        // Lifts the old hold first, so that a change between `Plain` and `Masked` starts from
        // running figures.
        field_->resumeTeams();
        if (pause != Pause::None) field_->pauseTeams(pause == Pause::Masked);
    });
}

/// The layer lies over all buttons and lets their touches through.
void BattleMainView::takeDrags() {
    Node& layer = add(std::make_unique<Node>(), dragOrder);
    layer.setSize({BattleMapComCfg::width, BattleMapComCfg::height});
    layer.onTouch([this](const Touch& touch) {
        // Asks the top bar and not the clock, so a stop that did not come from the pause button
        // still lets the player move the map.
        if (touch.phase == TouchPhase::Moved && !topBar_->isButtonPaused())
            camera_.drag(touch.point - touch.previous);
        return TouchAnswer::Claim;
    });
    layer.setSwallows(false);
}

void BattleMainView::obeyOrders() {
    gEvent->addTaskListener<BATTLE_PAUSE_EVENT>(scope(), [this](const BATTLE_PAUSE_EVENT& event) {
        event.pause ? clock_.pauseGame(Pause::Plain) : clock_.resumeGame();
    });
    gEvent->addTaskListener<BattleEnd>(scope(), [this](const BattleEnd&) { setAllUIVisible(false); });

    Questions& others = *gQuestions;
    others.obey<BattleLookAt>(scope(),
                              [this](auto& look) { camera_.battleLookAt(look.point, look.pace, look.done); });
    others.obey<ShowBattleArrow>(scope(), [this](auto& arrow) {
        field_->showArrowAnimationByHeroId(arrow.heroId, arrow.isEnemy, arrow.show);
    });
    others.obey<BattleWaitTime>(scope(), [this](auto& wait) { clock_.waitTime(wait.delay, wait.job); });
    others.obey<SetBattleUIVisible>(scope(), [this](auto& order) { setUIVisible(order.visible); });
    others.obey<SetIsSkipPlot>(scope(), [this](auto& order) { isSkipPlot_ = order.skip; });
    others.answer<IsSkipPlot>(scope(), [this](auto&) { return isSkipPlot_; });
    others.obey<RemoveBattleQuit>(scope(), [this](auto& order) { topBar_->removeQuit(order.keepAuto); });

    others.obey<SetBattleHue>(scope(), [this](auto& order) { field_->setHue(order.degrees); });
    others.obey<SetBattleHumanColor>(scope(), [this](auto& order) { field_->setHumanColor(order.color); });
    others.obey<RemoveBattleReference>(scope(), [this](auto&) { battle_.removeReferenceView(); });
}

void BattleMainView::onNodeEvent(NodeEvent event) {
    if (event == NodeEvent::Enter) onEnter();
    if (event == NodeEvent::Exit) tellExited();
}

void BattleMainView::onEnter() {
    skillBar_->registerControls();
    gControls->registerControlID("BattleMainView", {.ctrl = *this});
    gControls->registerControlID("btn_auto_battle", {.ctrl = topBar_->autoButton()});
    const ReplayInfo& info = stage_.start.extInfo;
    // A battle without a type counts as `EVE_DEBUG`, and one without an id gets an empty one. If
    // someone listens, the battle waits until he is done.
    clock_.guideDipatchEvent(EnterBattle{.b_type = int(info.battle_type.value_or(BATTLE_TYPE::EVE_DEBUG)),
                                         .b_id = info.battle_id.value_or("")});
    tellEntered();
    skillBar_->announceFullButtons();

    if ((*gDebug)["open"]) gSceneMgr->getScene().openView(BattleDebugOverlay{skillBar_->heroIds()}, this);
#ifndef NDEBUG
    // Leaves the whole method, so anything that other systems need must stand above it. On
    // Windows, F1 shows the interface and the key after it hides it.
    if (engine().machine().phone.system() != "windows") return;
    engine().keys().pressed.connect(scope(), [this](int key) {
        constexpr int showKey = Keys::f1, hideKey = Keys::f1 + 1;
        if (key == showKey || key == hideKey) setAllUIVisible(key == showKey);
    });
#endif
}

// The field goes first, so shakes and tutorial stops follow a picture that already shows the
// event. The tutorial's events are queued as jobs, so they hold the battle only if they have
// listeners.
void BattleMainView::show(const BattleEvent& event) {
    const auto heroOf = [this](TeamNo team) { return std::string(battle_.team(team).heroId); };
    field_->show(event);
    if (const auto* hit = event.as<event::SkillHit>(); hit && hit->shakesScreen && !clock_.isPaused())
        camera_.shakeScreen();
    if (const auto* met = event.as<event::TeamMet>())
        clock_.guideDipatchEvent(BattleMeet{heroOf(event.team), heroOf(met->target)});
    if (const auto* row = event.as<event::RowChanged>(); row && row->change != RowChange::None)
        clock_.guideDipatchEvent(BattleSurround{heroOf(event.team)});
}

void BattleMainView::showCast(const Cast& cast) {
    // In a replay the casts come from its record and not from the player, so the camera is left
    // where it is.
    const bool isPressed = !battle_.isReplay();
    field_->showCast(cast, isPressed);
    if (!isPressed || !gSystemSetting->get(setting::battleLookAtHero)) return;
    // An archer's own place would leave those whom he hits outside the picture.
    const Vec2 caster = field_->placeOf(cast.team);
    const Vec2 aim = cast.enemyTargets.empty() ? caster : field_->placeOf(cast.enemyTargets.front());
    // With no enemy target the middle is the caster's own place. A caster at (200, 300) and a
    // first target at (800, 300) give (500, 300), which `toScreen` converts for the camera.
    camera_.moveScreen(field_->toScreen((caster + aim) * 0.5f));
}

// Hiding is unconditional, but showing works only while there is no winner, so a late order cannot
// bring the skill bar back once the battle is decided.
void BattleMainView::setUIVisible(bool visible) {
    if (!visible || !battle_.statistics().winner) ui_con_.setVisible(visible);
}

// Once there is a winner, showing everything brings back the top bar alone, because `setUIVisible`
// refuses the rest.
void BattleMainView::setAllUIVisible(bool visible) {
    setUIVisible(visible);
    topBar_->setVisible(visible);
}
