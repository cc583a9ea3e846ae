#pragma once

// The two damage formulas. The game server works in the same order on the same doubles: an operation that is
// moved or merged changes the course of battles.

#include "battle/BattleEnums.h"

namespace battle {

class BattleHero;
class BattleHuman;
class TeamBase;
struct SkillEffect;

struct Damage {
    double amount = 0;  ///< unrounded; a figure takes a negative one as 0
    Outcome outcome = Outcome::Plain;
};

/// Of a strike that starts in this frame. One roll decides the outcome of all strikes of a frame.
Damage normalAttack(const BattleHuman& attacker, const BattleHuman& target, int frameIndex);

/// Of an effect with a `dmg_base`, for each figure that it hits in the target team.
Damage skillAttack(const BattleHero& caster, const SkillEffect& effect, const TeamBase& target,
                   int frameIndex);

}  // namespace battle
