/*
 * Decides when a team may strike and keeps the list of pairs that are fighting. checkAttack moves
 * an attacker closer or hands it to startAttack, which strikes once and adds the pair to the
 * field's list. From then on runAttackingPairs makes the strikes, until one side is removed or the
 * attacker no longer attacks. The range tests all rest on getTeamAttackDis, which depends on the
 * way both teams face.
 */
#include "battle/field/Engagement.h"

#include "battle/field/Field.h"
#include "battle/teams/Attack.h"
#include "battle/teams/BattleTeam.h"

namespace battle {
namespace {

/// The front rank reaches the target.
bool checkAttackDis(const BattleTeam& attacker, const TeamBase& target) {
    return getTeamAttackDis(attacker, target) <= attacker.getAtkDis();
}

// The last rank stands teamWidth - 1 ranks behind the first, so three ranks must reach two
// SOLDIER_WIDTH further.
bool reachesWithAllRanks(const BattleTeam& attacker, const TeamBase& target) {
    const int depth = (attacker.getOldStruct().teamWidth - 1) * SOLDIER_WIDTH;
    return getTeamAttackDis(attacker, target) + depth <= attacker.getAtkDis();
}

bool checkAttackDisByHero(const BattleTeam& attacker, const TeamBase& target) {
    const int behind = attacker.getAttackDisToFirstByHuman(attacker.slots.hero());
    return getTeamAttackDis(attacker, target) + (behind - 1) * SOLDIER_WIDTH <= attacker.getHeroAtkDis();
}

/// The team of the weaker lord leaves the first strike to a target that could make it.
bool mustWait(const BattleTeam& attacker, const BattleTeam& target) {
    if (target.changeRow() != RowChange::None) return true;
    // With equal strength both teams have priority, so neither waits for the other. A target that
    // is already attacking holds nobody back either.
    const bool hasPriority = attacker.totalFighting >= target.totalFighting;
    if (!target.isAttacking() && !hasPriority && checkAttackDis(target, attacker)) return true;
    return !checkAttackDis(attacker, target) && !checkAttackDisByHero(attacker, target);
}

// An attacker that must wait is left standing and no pair is added, so a later call can try again.
void startAttack(Field& field, BattleTeam& attacker, TeamBase& target) {
    attacker.change(TEAM_STATES::STAND);
    const BattleTeam* opponent = target.asTeam();
    if (opponent && mustWait(attacker, *opponent)) return;

    attacker.change(TEAM_STATES::ATTACK);
    attacker.face(target.point.x - attacker.point.x);
    attack(attacker, target);
    field.attacking_teams.push_back({&attacker, &target});
    if (opponent) attacker.tell(event::TeamMet{target.no});
}

}  // namespace

int getTeamAttackDis(const BattleTeam& attacker, const TeamBase& target) {
    // Teams that look in opposite directions meet front to front. If both look the same way, the
    // target's back edge counts. With a distance of 10, a front of 3 and a target's edge of 2, the
    // gap is 5 plus SOLDIER_WIDTH.
    const bool faceToFace = attacker.getDirection() != target.getDirection();
    const int targetWidth = faceToFace ? target.getFrontCellWidth() : target.getBackCellWidth();
    return getDistanceByCell(attacker, target) - attacker.getFrontCellWidth() - targetWidth + SOLDIER_WIDTH;
}

void checkAttack(Field& field, BattleTeam& attacker, TeamBase& target) {
    if (!checkEnemy(attacker, target)) return;
    if (reachesWithAllRanks(attacker, target)) return startAttack(field, attacker, target);

    const int step = stepTowards(attacker, target.point.x);
    // checkMove also turns the attacker towards the step, and the range check in the next branch
    // measures with that direction.
    if (field.checkMove(attacker, step))
        field.moveTeam(attacker, step);
    else if (checkAttackDis(attacker, target))
        startAttack(field, attacker, target);
    else
        attacker.change(TEAM_STATES::STAND);
}

void runAttackingPairs(Field& field, bool noAttack) {
    std::vector<AttackingPair>& pairs = field.attacking_teams;
    for (std::size_t i = 0; i < pairs.size();) {
        BattleTeam& attacker = *pairs[i].attacker;
        TeamBase& target = *pairs[i].target;
        // After an erase the next pair moves to index i, so i only grows when the pair stays.
        if (target.removeTag || attacker.removeTag || !attacker.isAttacking()) {
            if (!attacker.removeTag) attacker.change(TEAM_STATES::STAND);
            pairs.erase(pairs.begin() + i);
        } else {
            if (!noAttack) attack(attacker, target);
            ++i;
        }
        // An attacker that is made to stand here loses its pair on the next call, unless it
        // attacks again before then.
        if (!checkAttackDis(attacker, target) && !attacker.slots.checkCovering())
            attacker.change(TEAM_STATES::STAND);
    }
}

}  // namespace battle
