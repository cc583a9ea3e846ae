/*
 * Works out the damage of strikes and skills without changing either side; the caller applies the
 * result. A normal attack first rolls its outcome, then takes attack less defence, adjusts it to
 * the kinds of the two figures, and spreads it. A skill is reckoned once against a whole team,
 * with one figure's defence counting for all. Chance comes from the frame index alone, so the same
 * frame and figures give the same damage.
 */
#include "battle/figures/Damage.h"

#include "battle/fight/FixedRandom.h"
#include "battle/tables/Skills.h"
#include "battle/teams/BattleTeam.h"

#include <algorithm>

namespace battle {
namespace {

constexpr double critFactor = 1.5, aegisFactor = 0.5;
// Values of the `range` attribute, compared for equality. isLongRange goes by the distance `ran_h`
// instead.
constexpr double meleeRange = 1, distantRange = 2;
/// Flat damage for each level of a striking hero.
constexpr double levelDamageOnHero = 10, levelDamageOnSoldier = 3;
/// The defence that a skill meets where the figure it would ask is missing.
constexpr double defenceOfNobody = 1;

/// The bonuses that belong to one type of attack.
struct TypeBonuses {
    // From a team's bonuses these are shares, so an `attack` of 0.2 adds a fifth. From a lord's
    // they are flat amounts, added after the shares.
    double attack = 0, defence = 0, taken = 0;
};

TypeBonuses ofType(const Bonuses& bonuses, AttackType type) {
    if (type == AttackType::Physical) return {bonuses.atk_p, bonuses.def_p, bonuses.ph};
    if (type == AttackType::Magic) return {bonuses.atk_m, bonuses.def_m, bonuses.mh};
    return {};
}

TypeBonuses lordBonusesOf(const BattleHuman& figure, AttackType type) {
    const BattleHero* hero = figure.asHero();
    return hero ? ofType(hero->lordProperty, type) : TypeBonuses{};
}

Outcome rollOutcome(const Attributes& attacker, double critBonus, const Attributes& target, double roll) {
    const double crit = std::max(0.0, attacker.crit - target.crit_r);
    const double aegis = std::max(0.0, target.aegis - attacker.aegis_r);
    const double dodge = std::max(0.0, target.hit_r - attacker.hit);
    // `atk_params` is the weight of a plain hit. With crit 20, aegis 10, dodge 10 and `atk_params`
    // 160 the sum is 200, and a bonus of 0.05 makes the crit chance 0.15. Rolls up to 0.15 are
    // then crits, up to 0.2 aegis, up to 0.25 dodges. The bonus is added after the division, so it
    // takes its room from plain hits.
    const double all = crit + aegis + dodge + attacker.atk_params;
    const double critChance = crit / all + critBonus, aegisChance = aegis / all, dodgeChance = dodge / all;

    if (roll <= critChance) return Outcome::Crit;
    if (roll <= critChance + aegisChance) return Outcome::Aegis;
    if (roll <= critChance + aegisChance + dodgeChance) return Outcome::Dodge;
    return Outcome::Plain;
}

/// Attack less defence, times the factors of both sides' bonuses. The target's own defence counts only as far
/// as a bonus multiplies it, and a hero's not at all against a soldier.
double baseDamage(const BattleHuman& attacker, const BattleHuman& target) {
    const Attributes& own = attacker.attributes();
    const Bonuses &dealing = attacker.team.bonusesOf(attacker), &taking = target.team.bonusesOf(target);
    const AttackType type = own.atk_type == AttackType::Physical ? AttackType::Physical : AttackType::Magic;

    const double attack =
        attacker.getAtk() * (1 + ofType(dealing, type).attack) + lordBonusesOf(attacker, type).attack;
    double defence =
        target.getDefByType(type) * ofType(taking, type).defence + lordBonusesOf(target, type).defence;
    // Set after the sum, so that the lord's flat defence is dropped too.
    if (!attacker.isHero() && target.isHero()) defence = 0;

    // Shares add up instead of multiplying: 0.1 from `dmg` and 0.1 from `taken` make 1.2, not
    // 1.21.
    double factor = 1 + dealing.dmg;
    if (own.range == meleeRange) factor += taking.melee_dmg;
    if (own.range == distantRange) factor += taking.dist_dmg;
    return std::max(0.0, attack - defence) * (factor + ofType(taking, type).taken);
}

/// What the kinds of the two figures make of the base damage.
double byPairing(double base, const BattleHuman& attacker, const BattleHuman& target) {
    const Attributes& own = attacker.attributes();
    // The level's part is added after defence, so it lands even when defence cancels the whole
    // attack: level 30 adds 300 against a hero and 90 against a soldier.
    if (attacker.isHero())
        return base + own.lv * (target.isHero() ? levelDamageOnHero : levelDamageOnSoldier);
    if (target.isHero()) return base * own.dmgrate_hero;
    // An addition of 0.3 and a reduction of 0.1 make 1.2. `dmgelse` is added unscaled.
    const double features = (1 + attacker.team.soldier_feature.addAgainst(target.attributes().type)) -
                            target.team.soldier_feature.reductionFrom(own.type);
    return base * features + own.dmgelse;
}

}  // namespace

Damage normalAttack(const BattleHuman& attacker, const BattleHuman& target, int frameIndex) {
    const Bonuses& bonuses = attacker.team.bonusesOf(attacker);
    const Outcome outcome =
        rollOutcome(attacker.attributes(), bonuses.crit, target.attributes(), getFixedRandom(frameIndex));
    if (outcome == Outcome::Dodge) return {0, outcome};

    double amount = byPairing(baseDamage(attacker, target), attacker, target);
    // The slot shifts the draw, so figures that strike in the same frame can differ in damage
    // though they share one outcome.
    amount *= getFixedRand9_11(frameIndex + attacker.index);
    if (outcome == Outcome::Crit) amount *= critFactor + bonuses.crit_dmg;
    if (outcome == Outcome::Aegis) amount *= aegisFactor;
    return {amount, outcome};
}

Damage skillAttack(const BattleHero& caster, const SkillEffect& effect, const TeamBase& target,
                   int frameIndex) {
    const AttackType type = effect.atk_type;
    double defence = defenceOfNobody;
    TypeBonuses taking;
    // A target that is no team keeps a defence of 1 and has no bonuses.
    if (const BattleTeam* team = target.asTeam()) {
        const bool onHero = effect.target.kind == TargetKind::Hero;
        const BattleHuman* defender = team->slots.hero();
        if (!onHero) defender = team->slots.firstSoldier();
        if (defender) defence = defender->getDefByType(type);
        taking = ofType(onHero ? team->heroBuff : team->soldierBuff, type);
    }

    const double attack = caster.getAtkByType(type) * (1 + ofType(caster.team.heroBuff, type).attack) +
                          lordBonusesOf(caster, type).attack;
    // Unlike in baseDamage, the defence counts in full and the bonus comes on top. Attack 500
    // against defence 200 with a bonus of 0.25 leaves 250; a `dmg_r` of 1.2 makes that 300 before
    // the spread.
    const double margin = std::max(0.0, attack - defence * (1 + taking.defence));
    const double scaled = margin * effect.dmg_r * getFixedRand9_11(frameIndex) * (1 + taking.taken);
    // The value compared is a spread, so a rate below 0.904 never doubles.
    if (effect.doulble_rate && effect.dmg_multiple &&
        getFixedRand9_11(frameIndex + 1) <= *effect.doulble_rate)
        return {*effect.dmg_base + scaled * *effect.dmg_multiple, Outcome::Crit};
    // `dmg_base` must be present. It stays outside the spread and the multiplier: a base of 50 and
    // 300 scaled give 350, or 650 with a multiplier of 2.
    return {*effect.dmg_base + scaled};
}

}  // namespace battle
