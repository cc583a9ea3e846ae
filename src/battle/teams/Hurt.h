#pragma once

// How a team loses hit points and figures. With its last figure it is tagged for removal.

#include "battle/figures/Damage.h"

namespace battle {

class BattleTeam;
enum class TargetKind : std::uint8_t;

/// Physical immunity and the shield act at once, whatever the striker's type of attack. What they leave lands
/// after the delay, unless the figure is dead by then. A kill gives the attacker anger.
void hurtByStrike(BattleHuman& figure, Damage damage, double delay, BattleTeam& attacker);

/// Hits each figure of that kind at once. It meets magic immunity, whatever the skill's type, and the shield.
void hurtBySkill(BattleTeam& team, Damage damage, TargetKind kind);

/// `BattleHuman::updateHp` for the team's figures. Neither immunity nor shield applies.
void updateHp(BattleTeam& team, double value, bool heroOnly);

/// Takes the figure out of its team and counts its death.
void removeHuman(BattleHuman& figure);

}  // namespace battle
