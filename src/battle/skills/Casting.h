#pragma once

// How skills start: each picks its targets at once and is released after its lead-in. A skill without a row
// is not cast.

#include "battle/BattleInputs.h"

namespace battle {

class BattleTeam;
struct Fight;
struct HeroSkill;

/// A skill of the attack order.
void useActiveSkill(BattleTeam& team, const HeroSkill& skill);

/// Starts the ultimate of the team's living hero and leaves his anger alone.
void enemyUseSkill(BattleTeam& team);
/// The team casts its ultimate by itself. The anger is spent even if the skill finds no target.
void teamUseSkill(BattleTeam& team);

// --- The player's casts, between frames. Each that is not refused is recorded.

bool isReadyToCast(const BattleTeam& team);
/// Aims the ultimate, which then waits for `releaseWaitingCasts`: its lead-in costs no battle time.
Cast castByHand(Fight& fight, std::string_view teamId);
/// What the switch of automatic battle does to one team.
CastRefusal castBySwitch(Fight& fight, std::string_view teamId);
void releaseWaitingCasts(Fight& fight);

}  // namespace battle
