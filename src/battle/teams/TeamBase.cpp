/*
 * Holds what walls and teams share: a number counted from the teams already in the fight, a first
 * facing by side, and events sent under that number.
 */
#include "battle/teams/TeamBase.h"

#include "battle/fight/Fight.h"
#include "battle/teams/BattleTeam.h"

namespace battle {

TeamBase::TeamBase(Fight& fight, TeamKind kind, bool enemy)
    : LogicBase(int(fight.teams.size()) + 1),
      fight(fight),
      kind(kind),
      enemy(enemy),
      direction_(enemy ? TEAM_DIRECTION::FRONT : TEAM_DIRECTION::BACK) {}

// The cast relies on each kind other than Wall being built as a BattleTeam.
BattleTeam* TeamBase::asTeam() { return kind == TeamKind::Wall ? nullptr : static_cast<BattleTeam*>(this); }

const BattleTeam* TeamBase::asTeam() const { return const_cast<TeamBase*>(this)->asTeam(); }

void TeamBase::tell(const BattleEvent::What& what) const { fight.tell(what, no); }

}  // namespace battle
