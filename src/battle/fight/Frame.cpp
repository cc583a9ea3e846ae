/*
 * Advances a battle by one frame. Each frame reseeds the generator and runs the timer; every third
 * one also takes a state step, which either ends the battle or updates the teams, lets pairs
 * strike and lets teams decide. The time since the last full step gathers in `loopTime`, which
 * teams receive when they update. The clock is brought up to date last, at a slower pace of its
 * own.
 */
#include "battle/fight/Frame.h"

#include "battle/field/Decisions.h"
#include "battle/field/Engagement.h"
#include "battle/fight/Fight.h"
#include "battle/teams/BattleTeam.h"

#include <cmath>

namespace battle {
namespace {

constexpr int framesOfStateStep = 3;
constexpr int framesOfClockTick = 33;

void recordResidual(BattleTeam& team) {
    if (TeamStatistics* statistics = team.statistics()) {
        statistics->residualHP = team.getHp();
        statistics->residualAnger = team.getAnger();
    }
}

bool isOver(const Fight& fight) {
    return fight.field.selfArmy.empty() || fight.field.enemyArmy.empty() || fight.battleLeftTime <= 0;
}

/// A time-out is won by camp 1.
void endBattle(Fight& fight) {
    Field& field = fight.field;
    // Camp 2 also wins if both camps are empty, since only camp 1 is looked at.
    fight.statistics.winner = field.selfArmy.empty() ? 2 : 1;
    fight.statistics.seed = fight.record.seed;
    for (const Teams* army : {&field.selfArmy, &field.enemyArmy})
        for (TeamBase* member : *army)
            if (BattleTeam* team = member->asTeam()) {
                // Recorded before the buffs end, so that ending them can't alter the figures.
                recordResidual(*team);
                team->change(TEAM_STATES::STAND);
                fight.timer.removeAllBuff(*team);
            }
    fight.tell(event::BattleEnded{*fight.statistics.winner});
}

void removeTeam(Fight& fight, TeamBase& team) {
    fight.field.remove(team);
    if (team.kind == TeamKind::Soldiers) recordResidual(*team.asTeam());
    team.invalid = true;
    team.tell(event::TeamRemoved{});
}

void updateAndRemoveTeams(Fight& fight) {
    // Removal waits until the loops are done, because it takes teams out of the very rows being
    // walked.
    ShortList<TeamBase*, 2 * mostTeamsOfSide> leaving;
    for (const Teams& row : fight.field.rows)
        for (TeamBase* member : row) {
            if (member->removeTag)
                leaving.push_back(member);
            else if (BattleTeam* team = member->asTeam())
                team->update(fight.loopTime);
        }
    for (TeamBase* team : leaving) removeTeam(fight, *team);
}

void checkBattleState(Fight& fight) {
    fight.loopTime += frameTime;
    if (fight.frameIndex % framesOfStateStep != 0) return;

    // Checked before the removals below, so a camp that loses its last team in this step is found
    // empty only in the next one, three frames later.
    if (isOver(fight)) {
        endBattle(fight);
    } else {
        updateAndRemoveTeams(fight);
        runAttackingPairs(fight.field, fight.switches.noAttack);
        if (fight.switches.noMove) return;  // `loopTime` goes on growing, and with it the pace of strikes
        fight.tell(event::AttackersCounted{decideForAllTeams(fight.field)});
    }
    fight.loopTime = 0;
}

double heroHpOf(const Teams& army) {
    double sum = 0;
    for (const TeamBase* member : army)
        if (const BattleTeam* team = member->asTeam()) sum += team->getHp();
    return sum;
}

}  // namespace

void runFrame(Fight& fight) {
    // The new number must be in place before the reseeding, which adds it to the seed.
    ++fight.frameIndex;
    fight.reseed();
    fight.timer.update(frameTime);
    checkBattleState(fight);
    if (fight.frameIndex == 1 || fight.frameIndex % framesOfClockTick == 0) {
        // Rounding up means that the first frame already takes a whole second off the clock. In
        // multiples of 33 the state step has run by now, so a time-out shows its effect three
        // frames later.
        fight.battleLeftTime = BATTLE_TIME_LIMIT - int(std::ceil(fight.frameIndex * frameTime));
        fight.tell(event::ClockTicked{uiInfoOf(fight)});
    }
}

UIInfo uiInfoOf(const Fight& fight) {
    // The view is that of the record's own side: if it is camp 2, camp 2's health is reported as
    // its own.
    const bool isAttacked = fight.record.self_pos == 2;
    return {.ownHp = heroHpOf(fight.field.army(isAttacked)),
            .enemyHp = heroHpOf(fight.field.army(!isAttacked)),
            .time = fight.battleLeftTime};
}

}  // namespace battle
