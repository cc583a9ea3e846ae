/*
 * Keeps one team's figures, buffs and bars on four stacked layers and passes the orders for the
 * team on to them. Orders go by `alive_`, which a figure leaves the moment it dies, while its node
 * plays the fall inside the team and then moves over to `fallen_`. `falling_` counts the figures
 * between those two moments, and a team that is told to leave stays until that count is back at
 * zero.
 */
#include "game/stage/views/field/BattleTeamView.h"

#include "battle/BattleInfo.h"
#include "battle/BattleRecord.h"
#include "core/messages/GlobalEvent.h"
#include "game/stage/settings/BattleSetMgr.h"
#include "game/stage/settings/BattleSettingMessages.h"
#include "game/stage/views/field/BattleHumanView.h"
#include "game/stage/views/field/BuffSprites.h"
#include "game/stage/views/field/FieldKit.h"
#include "game/stage/views/field/FigureBar.h"
#include "ui/effects/AnimationManager.h"

#include <algorithm>

using enum battle::TEAM_STATES;

namespace {

Node& makeLayer(Node& team, const char* name, int order) {
    Node& layer = team.add(std::make_unique<Node>(), order);
    layer.setName(name);
    return layer;
}

/// How far a blow throws a figure backwards.
Vec2 knockBackOf(const BattleHumanView& figure) {
    return Vec2{75, 42} * (figure.getDirection() == battle::TEAM_DIRECTION::FRONT ? 1.0f : -1.0f);
}

}  // namespace

BattleTeamView::BattleTeamView(FieldKit& kit, const battle::TeamInfo& team, Node& fallen)
    : kit_(kit),
      fallen_(fallen),
      heroId_(team.heroId),
      enemy_(team.enemy),
      layers_{makeLayer(*this, "buffUnderCon", 1), makeLayer(*this, "humanCon", 2),
              makeLayer(*this, "buffUpCon", 3), makeLayer(*this, "bloodCon", 4)},
      buffs_(layers_) {
    // The switch is read once for the start; the listener follows its later changes.
    buffs_.showBars(gBattleSetMgr->isOn(BattleSwitch::showBloodBar));
    gEvent->addTaskListener<SHOW_TEAM_BLOOD_BAR>(
        scope(), [this](const SHOW_TEAM_BLOOD_BAR& bars) { buffs_.showBars(bars.show); });
}

// Create the soldiers first and the hero last: `hero` and `targetsOf` look for him only at the end
// of `alive_`.
BattleHumanView& BattleTeamView::createHuman(const battle::FigureInfo& figure, const battle::TeamInfo& team) {
    FigureBar& bar = layers_.bars.make<FigureBar>(figure.isHero, enemy_);
    if (figure.isHero && team.record)
        bar.showHonours(team.record->star, team.record->military_lv.value_or(0));
    return *alive_.emplace_back(
        &layers_.figures.make<BattleHumanView>(kit_, figure, enemy_, team.direction, bar));
}

BattleHumanView* BattleTeamView::hero() const {
    return !alive_.empty() && alive_.back()->isHero() ? alive_.back() : nullptr;
}

// The layer's own position counts too, because `floatingShortly` moves the whole layer.
Vec2 BattleTeamView::placeOf(const BattleHumanView& figure) const {
    return position() + layers_.figures.position() + figure.position();
}

void BattleTeamView::setDirection(battle::TEAM_DIRECTION direction) {
    for (BattleHumanView* figure : alive_) figure->setDirection(direction);
}

void BattleTeamView::coverPos(int slot, BattleHumanView& figure, float seconds) {
    // Buffs get the same way and time as the figure, so that they stay with him. The way is
    // measured before `cover` sets him going.
    buffs_.carry(figure, placeOfSlot(slot) - figure.position(), seconds);
    figure.cover(slot, seconds);
}

void BattleTeamView::useSkill(float seconds) {
    if (hero()) hero()->useSkill(seconds);
    soldierStand();
}

void BattleTeamView::showButtonEffect() {
    layers_.under.add(gAnimation->getPlayAnimationOnce("gasGathering", {})).setName("gathering");
}

void BattleTeamView::soldierStand() {
    // Forced, since standing would otherwise lose to a more important pose.
    for (BattleHumanView* figure : alive_)
        if (!figure->isHero()) figure->change(STAND, true);
}

void BattleTeamView::fall() {
    for (BattleHumanView* figure : alive_) figure->change(FALL);
}

// --- Death

void BattleTeamView::deadRemove(BattleHumanView& figure) {
    constexpr int slidingOfTen = 4;
    // A second call for the same figure ends here; otherwise it would be counted as falling twice
    // and the team would never reach zero.
    if (std::erase(alive_, &figure) == 0) return;
    const float seconds = figure.getDeadTime();
    ++falling_;
    after(seconds, [this, &figure] { removeHuman(figure); });
    figure.dead();
    // The slide takes half the time of the dying pose, so he lies still for the rest: 0.6 of 1.2
    // seconds.
    figure.moveBy(kit_.random.upTo(10) <= slidingOfTen ? knockBackOf(figure) : Vec2{}, seconds / 2);
}

// His buffs and his bar lie in the team's layers and would stay behind, so they go first.
void BattleTeamView::removeHuman(BattleHumanView& figure) {
    buffs_.forget(figure);
    figure.removeBloodProgress();
    figure.stopActions();
    // From the team's space into that of the teams: a figure at (20, -10) in a team at (400, 300)
    // goes to (420, 290). The order of -290 then draws him over those who lie higher up.
    figure.setPosition(position() + figure.position());
    fallen_.add(figure.detach(), -int(figure.position().y));
    figure.run(act::sequence({act::wait(3), act::fadeOut(1), act::remove()}));
    // Must stay the last step, as it may take this team itself away.
    if (--falling_ == 0 && isLeaving_) remove();
}

void BattleTeamView::leave() {
    if (falling_ == 0) return remove();
    // From here the last `removeHuman` takes the team away. The falling figures are no longer in
    // `alive_`, so emptying that list below removes only the others, and group orders find nobody.
    isLeaving_ = true;
    buffs_.removeFloating();
    layers_.under.setVisible(false);
    layers_.over.setVisible(false);
    // A monster whose time is up leaves alive.
    for (BattleHumanView* figure : std::exchange(alive_, {})) figure->remove();
}

// --- Buffs and signs

TeamBuffView::Targets BattleTeamView::targetsOf(bool heroOnly) const {
    // The hero is the last entry, so his span holds one figure, or none once he is dead.
    return heroOnly ? std::span(alive_).last(hero() ? 1 : 0) : std::span(alive_);
}

void BattleTeamView::addBuff(const battle::BuffInfo& buff, bool heroOnly) {
    // The switch governs adding alone; `removeBuff` ignores it, so buffs shown before it was
    // turned off still go.
    if (gBattleSetMgr->isOn(BattleSwitch::showBuffEffect)) buffs_.addBuff(buff, targetsOf(heroOnly));
}

void BattleTeamView::removeBuff(const battle::BuffInfo& buff, bool heroOnly) {
    buffs_.removeBuff(buff, targetsOf(heroOnly), heroOnly ? hero() : nullptr);
}

void BattleTeamView::arrowAnimation(bool show) {
    // The old arrow goes first, so that showing twice does not leave two.
    if (guideArrow_) guideArrow_->remove();
    if (!show) return;
    guideArrow_ = layers_.under.add(makeBlinking("GuideArrow.png"));
    guideArrow_->setName("guideArrow");
}

BattleHumanView* BattleTeamView::findByIndex(int slot) const {
    const auto found = std::ranges::find(alive_, slot, &BattleHumanView::getIndex);
    return found == alive_.end() ? nullptr : *found;
}

void BattleTeamView::humanForce(BattleHumanView& figure, float seconds) {
    buffs_.carry(figure, knockBackOf(figure), seconds);
    figure.moveBy(knockBackOf(figure), seconds);
    figure.change(FALL, true);
}

void BattleTeamView::floatingShortly() {
    constexpr int hopping = 3;
    // A second hop during the first is ignored. The two moves are relative, and only a full pair
    // brings the layer back to where it was.
    if (layers_.figures.isActing(hopping)) return;
    layers_.figures.run(act::sequence({act::moveBy(0.15f, {0, 100}), act::moveBy(0.15f, {0, -100}),
                                       act::call([this] { fall(); })}),
                        hopping);
}
