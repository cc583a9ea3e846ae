/*
 * Turns the events of a battle into what is seen and heard on the field. `show` finds the matching
 * `on` at compile time: by team number, by a team in view or by a figure in view, and the last two
 * kinds are passed over when that view is gone. The handlers then steer the roster's views, the
 * effects and the sounds, and ask `battle_` for facts that the event does not carry. Settings can
 * leave out numbers, flights and shots, while poses and bars of hit points follow the events
 * regardless.
 */
#include "game/stage/views/field/FieldDirector.h"

#include "base/Log.h"
#include "battle/BattleBase.h"
#include "battle/tables/BattleTables.h"
#include "core/DebugSwitches.h"
#include "core/SystemSetting.h"
#include "game/stage/BattleMusicMgr.h"
#include "game/stage/settings/BattleSetMgr.h"
#include "game/stage/views/field/BattleEffectView.h"
#include "game/stage/views/field/BattleWallView.h"
#include "game/stage/views/field/FieldRoster.h"
#include "game/stage/views/field/FigureSounds.h"

#include <cmath>

namespace event = battle::event;
using battle::TeamNo;

namespace {

// `Absorbed` does not say which buff was used up, so the shield's look is found by this id.
constexpr auto shieldBuff = "BF20";

std::optional<DropBlood::Tip> tipOf(battle::Outcome outcome) {
    switch (outcome) {
        case battle::Outcome::Crit:
            return DropBlood::Tip::crit;
        case battle::Outcome::Aegis:
            return DropBlood::Tip::aegis;
        case battle::Outcome::Dodge:
            return DropBlood::Tip::dodge;
        case battle::Outcome::Plain:
            break;
    }
    return {};
}

}  // namespace

/// An event goes to the `on` that takes it, if its team or figure is still seen. The others are the screen's.
void FieldDirector::show(const battle::BattleEvent& event) {
    // The plain team number is tried first, so that an event such as `TeamEntered` arrives
    // although its team has no view yet. An event that no `on` takes does nothing here.
    std::visit(
        [&](const auto& what) {
            if constexpr (requires { this->on(event.team, what); }) {
                on(event.team, what);
            } else if (BattleTeamView* view = roster_.team(event.team)) {
                // Unused for the kinds of event that no `on` takes, hence the attribute.
                [[maybe_unused]] const Team team{event.team, *view};
                if constexpr (requires { this->on(team, what); }) {
                    on(team, what);
                } else if constexpr (requires(const Figure& figure) { this->on(figure, what); }) {
                    if (BattleHumanView* human = roster_.figure(event.figure))
                        on(Figure{event.figure, *human, team}, what);
                }
            }
        },
        event.what);
}

// All numbers and words of this class pass through here, so this one switch silences them
// together.
void FieldDirector::showDropBlood(const DropBlood& drop) {
    if (gBattleSetMgr->isOn(BattleSwitch::showDropBlood)) effects_.showDropBlood(drop);
}

// --- Teams and walls

void FieldDirector::on(TeamNo, const event::AttackersCounted& count) {
    gBattleMusicMgr->setAttackingNum(count.teams);
}

void FieldDirector::on(TeamNo team, const event::TeamEntered& entry) {
    // Rounded up, so that the countdown does not reach zero before the team's time is over: 12.3
    // seconds start at 13.
    roster_.create(battle_.team(team)).showCountDown(int(std::ceil(entry.lifetime)));
}

void FieldDirector::on(TeamNo team, const event::TeamRemoved&) {
    // Takes the bare number because a wall can be meant too, and `Team` holds only a team's view.
    // A wall goes at once, a team when its last figure has fallen.
    if (BattleTeamBase* view = roster_.standing(team)) view->leave();
}

void FieldDirector::on(TeamNo team, const event::WallHurt& hurt) {
    // Null both when nothing stands there and when it is a team.
    auto* wall = dynamic_cast<BattleWallView*>(roster_.standing(team));
    if (!wall) return;
    wall->updateHp(hurt.hp, hurt.maxHp);
    // The blow that brings the wall down moves the bar but shows no number.
    if (hurt.hp > 0 && hurt.amount > 0) showDropBlood({.pos = wall->position(), .num = hurt.amount});
}

void FieldDirector::on(const Team& team, const event::TeamMoved& move) {
    // Read before `setPositionByPoint`, which overwrites the cell with the goal.
    const battle::Cell from = team.view.cell();
    // Counts cells along both axes: from (2, 3) to (4, 2) is 3, which at a pace of 1.5 takes 2
    // seconds. Without a pace the team jumps.
    const int cells = std::abs(move.to.x - from.x) + std::abs(move.to.y - from.y);
    team.view.setPositionByPoint(move.to, move.pace > 0 ? float(cells / move.pace) : 0);
    figureSound::march(battle_.team(team.no).soldierType);
}

void FieldDirector::on(const Team& team, const event::TeamTurned& turn) {
    team.view.setDirection(turn.direction);
}

void FieldDirector::on(const Team& team, const event::RowChanged& row) {
    for (BattleHumanView* figure : team.view.getAllAlive()) figure->setChangeRow(row.change);
}

// --- Buffs

void FieldDirector::on(const Team& team, const event::Immune&) {
    showDropBlood({.pos = team.view.position(), .tips = DropBlood::Tip::immune});
}

void FieldDirector::on(const Team& team, const event::Absorbed& absorbed) {
    // Every absorbed hit gets its word, but the shield's look goes only with the hit that uses it
    // up.
    showDropBlood({.pos = team.view.position(), .tips = DropBlood::Tip::absorb});
    if (!absorbed.shieldIsGone) return;
    if (const auto* shield = battle_.tables().getBuffInfoById(shieldBuff))
        team.view.removeBuff(*shield, false);
}

void FieldDirector::on(const Team& team, const event::BuffAdded& buff) {
    team.view.addBuff(*buff.buff, buff.heroOnly);
}

void FieldDirector::on(const Team& team, const event::BuffEnded& buff) {
    // While another buff of the kind still runs, the look stays.
    if (buff.wasLast) team.view.removeBuff(*buff.buff, buff.heroOnly);
}

// --- Skills

void FieldDirector::showUltimate(TeamNo team, double playingTime) {
    BattleTeamView* view = roster_.team(team);
    if (!view) return;
    view->useSkill(float(playingTime));
    // The team may be in view without its hero; then the soldiers still stand, but there is no
    // voice to play.
    if (view->hero()) figureSound::heroUltimate(view->hero()->img());
}

void FieldDirector::on(TeamNo team, const event::UltimateBegun& ultimate) {
    showUltimate(team, ultimate.playingTime);
}

void FieldDirector::on(const Team& team, const event::UsingSkill&) {
    if (team.view.hero()) team.view.hero()->setNormalScale();
}

void FieldDirector::on(TeamNo team, const event::SkillFlies& flies) {
    // Either setting alone is enough to leave the flight out.
    if (!gBattleSetMgr->isOn(BattleSwitch::showHeroEffect) ||
        gSystemSetting->get(setting::battleLordSkillAni))
        return;
    const battle::TeamInfo caster = battle_.team(team);
    const SkillFlight flight{.selfPos = roster_.placeOf(team),
                             .targetPos = roster_.placeOf(flies.target),
                             .dir = caster.direction,
                             .heroId = std::string(caster.heroId),
                             .type = flies.skill->type};
    effects_.showHeroAnimation(*flies.skill->script, flight, flies.skill->name);
}

void FieldDirector::on(TeamNo, const event::SkillHit& hit) {
    // The one who falls is the event's target, not the team it came with, so he is looked up here
    // and may be gone by now.
    if (BattleTeamView* target = roster_.team(hit.target); target && hit.targetFalls) target->fall();
}

// --- Figures

Vec2 FieldDirector::chestOf(const Figure& figure) const {
    // The figure's place on the map, raised by 60 for a hero and 30 for a soldier.
    return roster_.placeOf(figure.team.no, figure.no) + Vec2{0, figure.view.chestHeight()};
}

void FieldDirector::on(const Figure& figure, const event::StateGiven& given) {
    using enum battle::TEAM_STATES;
    // Standing and running are forced, as they would otherwise never end a more important pose.
    // The others have to win by their importance.
    figure.view.change(given.state, given.state == STAND || given.state == RUN);
}

void FieldDirector::on(const Figure& figure, const event::SlotTaken& taken) {
    figure.view.setIndex(taken.slot);
}

void FieldDirector::on(const Figure& figure, const event::WalkBegun& walk) {
    // Goes through the team and not straight to the figure, so that his buffs walk along.
    figure.team.view.coverPos(walk.slot, figure.view, float(walk.seconds));
}

void FieldDirector::on(const Figure& figure, const event::WalkEnded&) { figure.view.endCover(); }

void FieldDirector::on(const Figure& figure, const event::Frozen& frozen) {
    figure.view.setPause(frozen.isFrozen);
}

void FieldDirector::on(const Figure& figure, const event::Struck& strike) {
    const battle::FigureInfo attacker = battle_.figure(figure.no);
    // A hero's sound goes by his model, with an empty name if the tables have none; a soldier's
    // goes by his type, with a random choice.
    if (attacker.isHero)
        figureSound::heroStrike(battle_.tables().getModel(attacker.id).value_or(""));
    else
        figureSound::strike(attacker.soldierType, roster_.kit().random);
    if ((*gDebug)["OPEN_BATTLE_TEST_LOG"] && strike.target && strike.damage > 0)
        log::info("####ATTACK: ", attacker.id, '(', strike.slot, ") -> ", battle_.figure(strike.target).id,
                  '(', strike.targetSlot, ") = ", strike.damage);
}

void FieldDirector::on(const Figure& figure, const event::ShotLoosed& loosed) {
    if (!gBattleSetMgr->isOn(BattleSwitch::showAttackEffect)) return;
    // Both ends are raised by the shooter's chest height, so the line from place to place keeps
    // its slope.
    const Shot shot{chestOf(figure),
                    roster_.placeOf(loosed.targetTeam, loosed.target) + Vec2{0, figure.view.chestHeight()},
                    figure.view.getDirection()};
    // `General` has no flight and shows its hit at the target at once. `Effect` shows nothing
    // unless the tables hold an animation for the figure's picture.
    switch (battle_.figure(figure.no).tra) {
        case battle::Trajectory::Arrow:
            return effects_.showTrajectoryArrow(shot);
        case battle::Trajectory::Magic:
            return effects_.showTrajectoryMagic(shot);
        case battle::Trajectory::General:
            return effects_.handleHitEffect(shot.targetPos);
        case battle::Trajectory::Effect:
            if (const auto* attack = battle_.tables().findAttackAnimation(figure.view.img()))
                effects_.handleSpecialTra(*attack, shot);
            return;
        case battle::Trajectory::None:
            return;
    }
}

void FieldDirector::on(const Figure& figure, const event::Hurt& hurt) {
    const bool isHero = figure.view.isHero();
    figure.view.flinch();
    figure.view.setBloodProgress(hurt.hp, hurt.maxHp);
    if (!isHero) figureSound::hit(battle_.figure(figure.no).soldierType, roster_.kit().random);
    // Decides for heroes and soldiers separately whether the number and its word appear;
    // `showDropBlood` then asks its own switch. Pose, bar and sound have been dealt with by then.
    if (gSystemSetting->get(isHero ? setting::battleShowHeroHurt : setting::battleShowSoldierHurt))
        showDropBlood({.pos = chestOf(figure),
                       .num = hurt.amount,
                       .tips = tipOf(hurt.outcome),
                       .enemy = figure.team.view.isEnemy(),
                       .isHero = isHero});
}

void FieldDirector::on(const Figure& figure, const event::Healed& heal) {
    // Healing skips the settings for heroes and soldiers. `enemy` can stay unset, since healing is
    // green on either side.
    figure.view.setBloodProgress(heal.hp, heal.maxHp);
    showDropBlood(
        {.pos = chestOf(figure), .num = heal.amount, .isAdd = true, .isHero = figure.view.isHero()});
}

void FieldDirector::on(const Figure& figure, const event::Died&) {
    // The view can still be read after this call, because its node leaves the team only when the
    // dying pose is over.
    figure.team.view.deadRemove(figure.view);
    if (!figure.view.isHero())
        figureSound::death(battle_.figure(figure.no).soldierType, roster_.kit().random);
}
