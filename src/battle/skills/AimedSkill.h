#pragma once

#include "battle/field/Field.h"
#include "battle/fight/ShortList.h"

namespace battle {

struct SkillInfo;

using Targets = ShortList<TeamBase*, mostTeamsOfSide>;

/// A skill with its targets, which stay the same from the start of its lead-in to its hit.
struct AimedSkill {
    enum class Use : std::uint8_t { AttackOrder, Passive, UltimateByItself, UltimateByHand };

    BattleTeam* caster = nullptr;
    const SkillInfo* skill = nullptr;
    Use use{};
    Targets own, enemies;  ///< as the caster sees them

    bool hasTargets() const { return !own.empty() || !enemies.empty(); }
    bool isUltimate() const { return use == Use::UltimateByItself || use == Use::UltimateByHand; }
    /// Seconds from a step of the skill's script until it hits its first target, an enemy before a friend.
    /// It must have a target.
    double playingTime(int startStep) const;
};

/// Picks the targets of both effects, each by its rule. A skill that finds any may draw random numbers, and
/// may sort a side by weakness for good; one that finds none has changed nothing.
AimedSkill skillFindTaget(BattleTeam& caster, const SkillInfo& skill, AimedSkill::Use use);

}  // namespace battle
