/*
 * Plays one figure of a team: its poses, its place among the slots, its bar and its frozen or
 * coloured looks. Requests for a pose go through `change`, which weighs them against the pose now
 * playing; `rest`, `useSkill` and `dead` bypass it and play directly. Poses that end lead back to
 * `rest`, except death, which is final. Movement goes through `placeAt`, so that the bar, a
 * separate node, keeps up with the figure.
 */
#include "game/stage/views/field/BattleHumanView.h"

#include "base/Text.h"
#include "battle/BattleInfo.h"
#include "core/DebugSwitches.h"
#include "core/SystemSetting.h"
#include "engine/text/Label.h"
#include "game/hero/ConfigManager.h"
#include "game/stage/views/field/FieldKit.h"
#include "game/stage/views/field/FigureBar.h"

#include <cmath>

using battle::TEAM_DIRECTION;
using battle::TEAM_STATES;
using enum battle::TEAM_STATES;

namespace {

// Tags let a movement or a swelling be stopped or replaced without touching the figure's other
// actions.
enum Tag { moving = 2, swelling };

// A pose gives way only to a higher number: an attack (3) cuts a flinch (2), but a flinch does not
// cut an attack.
int priorityOf(TEAM_STATES state) {
    switch (state) {
        case STAND:
        case RUN:
            return 1;
        case HURT:
        case HURT2:
            return 2;
        case ATTACK:
            return 3;
        case FALL:
        case SKILL:
            return 4;
        case DEAD:
            break;
    }
    return 5;
}

bool loops(TEAM_STATES state) { return state == STAND || state == RUN; }

}  // namespace

// The bar must be set before `setIndex` and `setBloodProgress`, which place and fill it. `play` is
// called directly, as `change` needs a pose already playing to compare with.
BattleHumanView::BattleHumanView(FieldKit& kit, const battle::FigureInfo& figure, bool enemy,
                                 TEAM_DIRECTION direction, FigureBar& bar)
    : kit_(kit),
      isHero_(figure.isHero),
      sprite_(make<FigureSprite>(std::string(figure.id), enemy)),
      hasSecondHurt_(!isHero_ && sprite_.secondsOf(HURT2) > 0),
      bar_(bar),
      direction_(direction) {
    setCascade(true, false);
    setIndex(figure.slot);
    setBloodProgress(figure.hp, figure.maxHp, true);
    play(poseFor(STAND));
}

// --- Poses

void BattleHumanView::change(TEAM_STATES state, bool force) {
    if (isFrozen_ || isDead_) return;
    // Standing has the lowest priority, so without `force` a hero's fall has no effect.
    if (isHero_ && state == FALL) state = STAND;
    // Equal priority is refused too, so going from standing to running, both 1, takes `force`.
    if (!force && priorityOf(state) <= priorityOf(playing_->state)) return;
    const FigureSprite::Pose pose = poseFor(state);
    // The rules tell a hero who is out of range to stand ten times a second, which would cut his ultimate
    // short.
    if (pose == playing_ || (state == STAND && playing_ == poseFor(SKILL))) return;
    // The skill is cut off here before `rest` could undo its swelling.
    if (playing_->state == SKILL) setNormalScale();
    play(pose, [this] { rest(); });
}

/// Between the rows a team runs across the lanes, which the mirrored frames show.
FigureSprite::Pose BattleHumanView::poseFor(TEAM_STATES state) const {
    if (state != RUN || changeRow_ == battle::RowChange::None) return {state, direction_};
    const bool isUpwards = changeRow_ == battle::RowChange::ToLowerY;
    return {state, isUpwards ? TEAM_DIRECTION::BACK : TEAM_DIRECTION::FRONT, true};
}

// `done` is used only for poses that end; a loop drops it. The action rate, in turn, reaches only
// the loops.
void BattleHumanView::play(FigureSprite::Pose pose, std::function<void()> done) {
    playing_ = pose;
    if (loops(pose.state))
        sprite_.loop(pose, actionRate_, float(kit_.random.share()));
    else
        sprite_.playOnce(pose, std::move(done));
}

// Plays directly because `change` would refuse the low priority of standing or running after a
// finished pose. A figure still on its way goes on running.
void BattleHumanView::rest() {
    setNormalScale();
    play(poseFor(isCovering_ || movePoint_ ? RUN : STAND));
}

// The second flinch comes up by chance, and only for soldiers whose sprite has frames for it.
void BattleHumanView::flinch() { change(hasSecondHurt_ && kit_.random.upTo(2) == 1 ? HURT2 : HURT); }

void BattleHumanView::useSkill(float seconds) {
    if (isFrozen_) return;
    // An ultimate may start while the teams are held, so the sprite alone is woken to show it.
    sprite_.resume();
    if (sprite_.secondsOf(SKILL) == 0 || gSystemSetting->get(setting::battleLordSkillAni)) {
        // With no skill frames, or with the setting on, the figure hides for the length of the
        // skill instead of posing.
        sprite_.setVisible(false);
        sprite_.run(act::sequence({act::wait(seconds), act::show()}), swelling);
        return;
    }
    sprite_.run(act::scaleTo(0.1f, 1.3f), swelling);
    play(poseFor(SKILL), [this] { rest(); });
}

void BattleHumanView::setNormalScale() { sprite_.setScale(ConfigManager::getDefaultBattleAniScale()); }

// From the first line on, `change` refuses further poses, so the death is played directly.
// Freezing, filter and the hiding by `useSkill` are undone first, or the fall could stay unseen.
void BattleHumanView::dead() {
    isDead_ = true;
    setPause(false);
    clearFilter();
    sprite_.setVisible(true);
    play(poseFor(DEAD));
}

// --- Places in the team

void BattleHumanView::setIndex(int slot) {
    constexpr int topOrder = 300;
    index_ = slot;
    stop(moving);
    movePoint_.reset();
    placeAt(placeOfSlot(slot));
    // Figures lower on the map are drawn in front: a y of 40 gives 260, a y of -20 gives 320.
    setOrder(topOrder - int(position().y));
}

// The figure keeps its old index on the way and takes the new slot on arrival.
void BattleHumanView::cover(int slot, float seconds) {
    isCovering_ = true;
    moveTo(placeOfSlot(slot), seconds, [this, slot] { setIndex(slot); });
}

// Each step is reckoned from the start, not from the last position: from (0, 0) to (100, 50), a
// share of 0.5 gives (50, 25). While `movePoint_` is set, `rest` picks running.
void BattleHumanView::moveTo(Vec2 point, float seconds, std::function<void()> done) {
    movePoint_ = point;
    const auto step = [this, from = position(), point](Node&, float share) {
        placeAt(from + (point - from) * share);
    };
    run(act::sequence({act::progress(seconds, step), act::call([this, done = std::move(done)] {
                           movePoint_.reset();
                           if (done) done();
                       })}),
        moving);
}

void BattleHumanView::placeAt(Vec2 point) {
    setPosition(point);
    if (bar_) bar_->setPosition(point + Vec2{0, isHero_ ? 100.0f : 60.0f});
}

// --- Hit points

void BattleHumanView::setBloodProgress(double hp, double maxHp, bool initial) {
    if ((*gDebug)["showBlood"]) showHp(hp, maxHp);
    if (!bar_) return;
    // A maximum of 0 gives an empty bar instead of a division by zero.
    bar_->setShare(maxHp > 0 ? float(hp / maxHp) : 0);
    if (!isHero_ && !initial) bar_->flash();
}

void BattleHumanView::removeBloodProgress() {
    if (bar_) bar_->remove();
}

void BattleHumanView::showHp(double hp, double maxHp) {
    if (!hpLabel_) {
        hpLabel_ = &make<Label>(LabelOptions{.size = 12, .color = {}, .align = Align::Centre});
        hpLabel_->setPosition({0, 70});
    }
    // Rounded up, so that a figure with 0.4 points left shows 1 and not 0.
    hpLabel_->setText(Finished{text::of(std::ceil(hp), '/', std::ceil(maxHp))});
}

// --- Buffs

void BattleHumanView::setPause(bool frozen) {
    isFrozen_ = frozen;
    if (frozen)
        pauseAll();
    else if (!parent()->isPaused())
        resumeAll();
}

void BattleHumanView::setActionRate(float rate) {
    // A changed rate restarts a running loop at once. Other poses play on, and the next loop takes
    // the new rate.
    if (std::exchange(actionRate_, rate) != rate && loops(playing_->state)) play(*playing_);
}

void BattleHumanView::ice() { sprite_.setShader(kit_.ice); }
void BattleHumanView::gold() { sprite_.setShader(kit_.gold); }
void BattleHumanView::petrifaction() { sprite_.setShader(kit_.stone); }
void BattleHumanView::setHue(float degrees) { sprite_.setShader(Shader::hue(degrees)); }

// The colour parts are given as shares of 255, so the red of 249 becomes about 0.98.
void BattleHumanView::outline() {
    sprite_.setShader(
        Shader::fromFile("outline.fsh", {{"u_radius", {0.001f}},
                                         {"u_threshold", {1.75f}},
                                         {"u_outlineColor", {249 / 255.0f, 191 / 255.0f, 56 / 255.0f}}}));
}
