#pragma once

// How two teams come to blows, and for how long they go on.

namespace battle {

class BattleTeam;
class Field;
class TeamBase;

/// The gap between the two teams' facing edges, in the columns that ranges count.
int getTeamAttackDis(const BattleTeam& attacker, const TeamBase& target);

/// The attacker closes in until all its ranks reach the target, or as far as it can, and then starts to
/// strike. Nothing happens when the target is a friend.
void checkAttack(Field& field, BattleTeam& attacker, TeamBase& target);

/// Lets every pair strike, oldest first, and drops those whose fight is over.
void runAttackingPairs(Field& field, bool noAttack);

}  // namespace battle
