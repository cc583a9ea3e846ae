/*
 * Carries an aimed skill from its release to its effects. `release_skill` sends a passive skill
 * straight to `land`; for any other it announces a flight to each target and gives the timer the
 * seconds left until the hit. `land` then runs `apply` for each target, which strikes, heals and
 * gives buffs in that order.
 */
#include "battle/skills/Release.h"

#include "base/Log.h"
#include "battle/fight/Fight.h"
#include "battle/fight/FixedRandom.h"
#include "battle/tables/Animations.h"
#include "battle/tables/Skills.h"
#include "battle/teams/BattleTeam.h"
#include "battle/teams/Hurt.h"

namespace battle {
namespace {

/// Keeps the roll for a buff apart from that for the outcome of the frame's strikes.
constexpr int buffRollOffset = 47;
// Steps count from 1 and step 1 is the lead-in, which is over at the release.
constexpr int firstStepAfterLeadIn = 2;

bool isPassive(const AimedSkill& aimed) { return aimed.skill->type == SkillInfo::passive; }

void hurt(BattleHero& caster, const SkillEffect& effect, TeamBase& target) {
    const Damage damage = skillAttack(caster, effect, target, target.fight.frameIndex);
    // The hero's share and the effect's add up: 0.1 and 0.1 with a damage of 500 give him 100
    // blood. The damage counts as struck, whatever the target then loses.
    const double vampire = caster.team.heroBuff.vampire + effect.bonuses.vampire;
    if (vampire != 0) caster.addBlood(vampire * damage.amount);
    target.teamHurt(damage, effect.target.kind);
    caster.team.countOutput(damage.amount, false);
}

void apply(const AimedSkill& aimed, const std::optional<SkillEffect>& effect, TeamBase& target) {
    // Targets were picked before the lead-in, so one may have become invalid since.
    if (!effect || target.invalid) return;
    target.fight.reseed();
    // Null for a passive skill or a caster without a hero, which switches off both the strike and
    // the heal below.
    BattleHero* hero = isPassive(aimed) ? nullptr : aimed.caster->slots.hero();
    if (hero && effect->dmg_base) hurt(*hero, *effect, target);

    BattleTeam* team = target.asTeam();
    if (!team) return;
    const bool heroOnly = effect->target.kind == TargetKind::Hero;
    // The heal grows with the caster's magic attack, not the target's: 0.5 at an `atk_m` of 2000
    // gives 1000.
    if (hero && effect->heals) updateHp(*team, effect->bonuses.hp * hero->attributes().atk_m, heroOnly);
    if (!effect->buff_id.empty() &&
        effect->occur_rate >= getFixedRandom(team->fight.frameIndex + buffRollOffset)) {
        // An unknown id is logged only when its roll succeeds.
        if (effect->buff)
            team->buffs.addBuff(*effect->buff, heroOnly);
        else
            logUnknownBuff(effect->buff_id);
    }
    if (isPassive(aimed)) team->addPlusBuff(effect->bonuses, heroOnly);
}

}  // namespace

void release_skill(const AimedSkill& aimed) {
    if (!aimed.hasTargets()) return;
    if (isPassive(aimed)) return land(aimed);

    BattleTeam& caster = *aimed.caster;
    for (const Targets* targets : {&aimed.own, &aimed.enemies})
        for (const TeamBase* target : *targets) caster.tell(event::SkillFlies{aimed.skill, target->no});
    caster.fight.timer.addSkillFunc(aimed, aimed.playingTime(firstStepAfterLeadIn));
    if (aimed.isUltimate())
        caster.tell(event::UltimateReleased{aimed.skill, aimed.use == AimedSkill::Use::UltimateByHand});
}

void land(const AimedSkill& aimed) {
    const SkillInfo& skill = *aimed.skill;
    for (TeamBase* target : aimed.own) apply(aimed, skill.effect_self, *target);
    for (TeamBase* target : aimed.enemies) {
        apply(aimed, skill.effect_enemy, *target);
        // The event follows the effect, and is told even for a target that `apply` passed over.
        if (!isPassive(aimed))
            aimed.caster->tell(
                event::SkillHit{&skill, target->no, skill.script->targetsFall, aimed.isUltimate()});
    }
}

void logUnknownBuff(std::string_view buffId) { log::warn("buff error, id=", buffId); }

}  // namespace battle
