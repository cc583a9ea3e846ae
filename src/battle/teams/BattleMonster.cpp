/*
 * Fields a single hero in the middle slot with values from his order, and when his time is over
 * tags the team before taking him out.
 */
#include "battle/teams/BattleMonster.h"

#include "battle/BattleInputs.h"
#include "battle/teams/Hurt.h"

namespace battle {

BattleMonster::BattleMonster(Fight& fight, const MonsterOrder& order)
    : BattleTeam(fight, TeamKind::Monster, order.enemy, {.heroid = order.heroId, .team_pos = order.teamPos},
                 slotAt(middleRank, middlePlace)) {
    slots.hero()->setCoff(order);
}

void BattleMonster::runOut() {
    BattleTeam::runOut();
    if (slots.hero()) removeHuman(*slots.hero());
}

}  // namespace battle
