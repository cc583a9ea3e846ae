/*
 * Holds what heroes and soldiers share: their attributes, the loss and gain of hit points, and the
 * news of both to the fight's listeners. Changes are stored first and then told with the new
 * values. The maximum is 0 at first and caps every healing, so it must be set before a figure can
 * be healed.
 */
#include "battle/figures/BattleHuman.h"

#include "battle/fight/Fight.h"
#include "battle/teams/BattleTeam.h"

#include <algorithm>

namespace battle {
namespace {

constexpr double mostMeleeRange = 4;
/// Values up to here are shares, and larger ones amounts of hit points.
constexpr double shareLimit = 10;

}  // namespace

// The number is one above the count of figures so far, so each figure has to join `fight.figures`
// before the next is built. The attributes are a copy, and later changes leave the table's row
// alone.
BattleHuman::BattleHuman(BattleTeam& team, std::string id, const Attributes& attributes, bool isHero)
    : LogicBase(int(team.fight.figures.size()) + 1),
      id(std::move(id)),
      team(team),
      attributes_(attributes),
      isHero_(isHero) {}

const BattleHero* BattleHuman::asHero() const {
    return isHero_ ? static_cast<const BattleHero*>(this) : nullptr;
}

void BattleHuman::tell(const BattleEvent::What& what) const { team.fight.tell(what, team.no, no); }

double BattleHuman::getAtk() const {
    return attributes_.atk_type == AttackType::Magic ? attributes_.atk_m : attributes_.atk_p;
}

double BattleHuman::getAtkByType(AttackType type) const {
    return type == AttackType::Physical ? attributes_.atk_p : attributes_.atk_m;
}

double BattleHuman::getDefByType(AttackType type) const {
    return type == AttackType::Physical ? attributes_.def_p : attributes_.def_m;
}

bool BattleHuman::isLongRange() const { return getAtkDis() > mostMeleeRange; }

void BattleHuman::attack(const TeamBase& targetTeam, const BattleHuman* target) {
    change(TEAM_STATES::ATTACK);
    // The job keeps the target's number instead of a pointer, with 0 for no figure.
    team.fight.timer.addFunction(*this, atkActDelay,
                                 job::ShotLeaves{this, targetTeam.no, target ? target->no : 0});
}

void job::ShotLeaves::run() const { figure->tell(event::ShotLoosed{targetTeam, target}); }

void BattleHuman::change(TEAM_STATES state) const {
    if (!noAction_) tell(event::StateGiven{state});
}

void BattleHuman::setNoAction(bool noAction) {
    // The flag silences only change(); canStrike does not look at it.
    noAction_ = noAction;
    tell(event::Frozen{noAction});
}

void BattleHuman::dropBlood(double amount, Outcome outcome) {
    // The event goes out even for 0. It carries the full amount, so a blow of 50 on 30 hit points
    // reports 50.
    if (amount < 0 || team.fight.switches.noHurt) amount = 0;
    attributes_.hp = std::max(0.0, attributes_.hp - amount);
    tell(event::Hurt{amount, attributes_.hp, maxHp_, outcome});
}

void BattleHuman::addBlood(double amount) {
    if (amount < 0) amount = 0;
    attributes_.hp = std::min(maxHp_, attributes_.hp + amount);
    tell(event::Healed{amount, attributes_.hp, maxHp_});
}

void BattleHuman::updateHp(double value) {
    // With a maximum of 2000, 50 heals 50, 0.1 heals 200 and -0.1 takes 200.
    const double amount = value > shareLimit ? value : value * maxHp_;
    if (amount > 0)
        addBlood(amount);
    else
        dropBlood(std::abs(amount));
}

double BattleHuman::hpWith(double value) const {
    // The share is of the present hit points, not of the maximum: 800 with 0.25 gives 1000, with
    // 300 it gives 1100.
    return attributes_.hp + (value < shareLimit ? attributes_.hp * value : value);
}

void BattleHuman::setMaxHp() {
    const double share = attributes_.hp_rate;
    // Without `hp_max`, 600 hit points at a rate of 0.5 mean a maximum of 1200. A rate of 0 would
    // divide by zero, so the present value serves.
    maxHp_ = attributes_.hp_max.value_or(share != 0 ? attributes_.hp / share : attributes_.hp);
}

}  // namespace battle
