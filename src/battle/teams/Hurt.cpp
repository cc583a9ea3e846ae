/*
 * Takes hit points from figures and clears away the dead. Strikes and skills both pass immunity
 * and shield in humanHurt() and land through job::HitLands, a strike's after a delay and a skill's
 * at once. updateHp() goes round both checks but shares the handling of deaths: the figure leaves
 * its slot, the ranks close, and a team without figures is tagged.
 */
#include "battle/teams/Hurt.h"

#include "battle/fight/Fight.h"
#include "battle/tables/BattleTables.h"
#include "battle/teams/BattleTeam.h"
#include "battle/teams/Refill.h"

namespace battle {
namespace {

void humanDead(BattleHuman& figure) {
    figure.tell(event::Died{});
    // The slot is emptied before the ranks close, so coverPos() counts the soldiers without the
    // dead one. Of five, the death of one leaves four, too few for anybody to step up.
    removeHuman(figure);
    coverPos(figure.team, figure.index);
    figure.team.structChange = true;
}

void tagIfAllDead(BattleTeam& team) {
    if (!team.slots.checkAllDead()) return;
    team.removeTag = true;
    team.fight.timer.breakShakeSkill(team);
}

/// Answers what the shield leaves of the hurt.
double absorbHurt(BattleTeam& team, double hurt) {
    double& shield = team.absorbHurtNum;
    // A shield of 30 against 50 leaves a hurt of 20 and no shield; one of 80 leaves no hurt and a
    // shield of 30. An equal hurt uses the shield up and nothing gets through.
    if (!(shield > 0)) return hurt;
    const double left = shield < hurt ? hurt - shield : 0;
    shield = shield < hurt ? 0 : shield - hurt;
    team.tell(event::Absorbed{.shieldIsGone = shield <= 0});
    return left;
}

/// The hit that gets through to the figure; nothing when its team is immune.
std::optional<job::HitLands> humanHurt(BattleHuman& figure, Damage damage, int immunities,
                                       BattleTeam* attacker) {
    if (immunities > 0) {
        figure.team.tell(event::Immune{});
        return std::nullopt;
    }
    // The shield pays now, even if the hit comes later and finds the figure dead. A hurt absorbed
    // in full still makes a hit, of 0.
    return job::HitLands{&figure, attacker, absorbHurt(figure.team, damage.amount), damage.outcome};
}

/// `Team2` means ranks 1 and 2 whichever way the team faces.
bool isReachedBy(TargetKind kind, const BattleHuman& figure) {
    const int frontRank = figure.team.getDirection() == TEAM_DIRECTION::BACK ? 1 : teamRanks;
    if (kind == TargetKind::Team1) return rankOf(figure.index) == frontRank;
    if (kind == TargetKind::Team2) return rankOf(figure.index) <= 2;
    return kind == TargetKind::Team;
}

}  // namespace

void job::HitLands::run() const {
    figure->dropBlood(hurt, outcome);
    if (figure->checkDead()) {
        const FightConstants& anger = figure->team.fight.tables.fightConstants();
        // The attacker may have left the field during the delay. For a skill it is null, so no
        // anger is given here.
        if (attacker && !attacker->invalid)
            attacker->addAnger(figure->isHero() ? anger.kill_hero_anger : anger.kill_soldier_anger, true);
        humanDead(*figure);
    }
    tagIfAllDead(figure->team);
}

void hurtByStrike(BattleHuman& figure, Damage damage, double delay, BattleTeam& attacker) {
    if (const auto hit = humanHurt(figure, damage, figure.team.buffs.counters().nonPh, &attacker))
        figure.team.fight.timer.addFunction(figure, delay, *hit);
}

void hurtBySkill(BattleTeam& team, Damage damage, TargetKind kind) {
    const auto hurt = [&](BattleHuman& figure) {
        if (const auto hit = humanHurt(figure, damage, team.buffs.counters().nonMh, nullptr)) hit->run();
    };
    if (kind == TargetKind::Hero) {
        if (team.slots.hero())
            hurt(*team.slots.hero());
        else if (team.slots.firstSoldier())
            hurt(*team.slots.firstSoldier());
        return;
    }
    // Each slot is read when its figure's turn comes, so one who has just stepped into a gap is hit too.
    for (BattleHuman* figure : team.slots.getAllAlive())
        if (isReachedBy(kind, *figure)) hurt(*figure);
}

void updateHp(BattleTeam& team, double value, bool heroOnly) {
    for (BattleHuman* figure : team.slots.getAlive(heroOnly)) figure->updateHp(value);
    // Only a loss can kill, so heals stop here.
    if (!(value < 0)) return;
    for (BattleHuman* figure : team.slots.getAllAlive())
        if (figure->checkDead()) humanDead(*figure);
    tagIfAllDead(team);
}

void removeHuman(BattleHuman& figure) {
    BattleTeam& team = figure.team;
    team.slots.remove(figure);
    figure.invalid = true;
    // While a soldier is still walking, the field is told later, by job::WalkEnds.
    if (!team.slots.checkCovering()) team.fight.field.teamSoldierCoverPos(team);

    TeamStatistics* statistics = team.statistics();
    if (!statistics) return;
    if (figure.isHero())
        statistics->heroDead = team.heroId;
    else
        statistics->soldierDead = statistics->soldierDead.value_or(0) + 1;
}

}  // namespace battle
