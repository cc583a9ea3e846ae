#pragma once

namespace battle {

class BattleTeam;
class TeamBase;

/// One round of a team's strikes: every figure that has cooled down and reaches the target strikes, the
/// soldiers first. The hero uses a skill instead where his attack order has one.
///
/// A figure aims at its own place in the target's nearest rank, then at the places beside it, then at the
/// next rank.
void attack(BattleTeam& team, TeamBase& target);

}  // namespace battle
