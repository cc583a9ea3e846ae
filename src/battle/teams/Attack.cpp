/*
 * Lets the figures of a team attack a target, which is another team or a wall. `attack` checks the
 * team and measures the distance once; then each soldier who is ready strikes or stands, and the
 * hero follows with a normal attack or a loop skill. `strike` finds the victim and starts the next
 * interval. Damage to a figure is worked out at once but handed on with a delay, while a wall is
 * hurt directly.
 */
#include "battle/teams/Attack.h"

#include "battle/field/Engagement.h"
#include "battle/fight/Fight.h"
#include "battle/skills/Casting.h"
#include "battle/tables/BattleTables.h"
#include "battle/teams/BattleTeam.h"
#include "battle/teams/Hurt.h"

namespace battle {
namespace {

/// `side` is −1 for a target on lower columns, whose rank 3 is then the nearest.
BattleHuman* findVictim(const BattleTeam& target, int place, int side) {
    for (int rank = side < 0 ? teamRanks : 1; rank >= 1 && rank <= teamRanks; rank += side) {
        // The attacker's own place first, then its neighbours outwards: place 2 tries 2, 3, 1, 4.
        // A rank is searched whole before the next one. Offsets up to 4 reach every place of a
        // rank of up to five.
        for (const int offset : {0, +1, -1, +2, -2, +3, -3, +4, -4}) {
            if (place + offset < 1 || place + offset > placesInRank) continue;
            BattleHuman* figure = target.slots.at(slotAt(rank, place + offset));
            // A dead figure can still be in its slot, so it has to be passed over.
            if (figure && !figure->checkDead()) return figure;
        }
    }
    return nullptr;
}

double secondsUntilHit(const BattleHuman& attacker, const BattleHuman& victim) {
    if (!attacker.isLongRange()) return BattleHuman::atkActDelay;
    const double distance =
        getDistanceDiffrentTeam(attacker.team.point, attacker.index, victim.team.point, victim.index);
    // The flight is added to the delay of the stroke: a distance of 300 at a speed of 600 adds
    // 0.5. The speed must not be 0.
    return BattleHuman::atkActDelay + distance / attacker.getTraSpd();
}

// The attacker's team gains only when a hero strikes a hero. In any other pairing just the
// victim's team does, by the soldier's amount, even if the victim is a hero. The outcome isn't
// asked, so a dodged hit counts too.
void giveAnger(const BattleHuman& attacker, const BattleHuman& victim) {
    const FightConstants& anger = attacker.team.fight.tables.fightConstants();
    if (attacker.isHero() && victim.isHero()) {
        attacker.team.addAnger(anger.attack_hero_anger, false);
        victim.team.addAnger(anger.be_attacked_hero_anger, true);
    } else {
        victim.team.addAnger(anger.be_attacked_soldier_anger, true);
    }
}

void strikeFigure(BattleHuman& attacker, BattleHuman& victim) {
    BattleTeam& team = attacker.team;
    const Damage damage = normalAttack(attacker, victim, team.fight.frameIndex);
    attacker.tell(event::Struck{victim.team.no, victim.no, attacker.index, victim.index, damage.amount,
                                damage.outcome});
    // The drain is taken now, whatever becomes of the hit.
    const double vampire = team.bonusesOf(attacker).vampire;
    // A damage of 200 with a `vampire` of 0.1 gives back 20.
    if (vampire != 0 && damage.outcome != Outcome::Dodge) attacker.addBlood(damage.amount * vampire);

    giveAnger(attacker, victim);
    hurtByStrike(victim, damage, secondsUntilHit(attacker, victim), team);
    attacker.attack(victim.team, &victim);
    team.countOutput(damage.amount, !attacker.isHero());
}

void strikeWall(BattleHuman& attacker, TeamBase& wall) {
    // The plain attack value, without `normalAttack`: a wall can't dodge, and neither drain nor
    // anger comes of it.
    const double damage = attacker.getAtk();
    attacker.tell(event::Struck{.targetTeam = wall.no, .slot = attacker.index, .damage = damage});
    wall.teamHurt({damage}, TargetKind::Team);
    attacker.attack(wall, nullptr);
    attacker.team.countOutput(damage, false);
}

void strike(BattleHuman& attacker, TeamBase& target, int place) {
    if (const BattleTeam* opponent = target.asTeam()) {
        BattleHuman* victim = findVictim(*opponent, place, stepTowards(attacker.team, target.point.x));
        // Leaves before the interval is refreshed, so the attacker has not spent his stroke.
        if (!victim) return attacker.change(TEAM_STATES::STAND);
        strikeFigure(attacker, *victim);
    } else {
        strikeWall(attacker, target);
    }
    attacker.refreshAttackInterval();
}

}  // namespace

void attack(BattleTeam& team, TeamBase& target) {
    // Comes before the change of state, so a team that may not attack stays in the state it has.
    if (team.buffs.counters().noAttacking != 0) return;
    team.change(TEAM_STATES::ATTACK);
    // Has to come before `findVictim` reads these slots.
    if (BattleTeam* opponent = target.asTeam()) opponent->slots.repair();

    const int distance = getTeamAttackDis(team, target);
    const auto reaches = [&](const BattleHuman& figure) {
        // A figure's own offset is taken off its range: a range of 300 with an offset of 80 covers
        // a distance of 220.
        return distance <= figure.getAtkDis() - team.getAttackDisToFirstByHuman(&figure);
    };

    for (BattleSoldier* soldier : team.slots.soldiers()) {  // nobody dies meanwhile: hits land later
        // A soldier who isn't ready keeps his state; only one who is ready and out of reach is
        // told to stand.
        if (!soldier->canStrike(team.soldierBuff.spd_a)) continue;
        if (reaches(*soldier))
            strike(*soldier, target, placeOf(soldier->index));
        else
            soldier->change(TEAM_STATES::STAND);
    }

    BattleHero* hero = team.slots.hero();
    // A skill in use holds back the hero but not the soldiers, who have had their turn above.
    if (!hero || !hero->canStrike(team.heroBuff.spd_a) || team.isUsingSkill()) return;
    if (!reaches(*hero)) return hero->change(TEAM_STATES::STAND);
    const int next = hero->getAtkOrder();
    // Silence turns a loop skill into a normal attack, so the hero doesn't lose his turn.
    if (next == BattleHero::normalAttack || team.buffs.isSilenced())
        return strike(*hero, target, middlePlace);
    // `strike` does this for a normal attack; the way through a skill doesn't pass there and needs
    // its own call.
    hero->refreshAttackInterval();
    useActiveSkill(team, hero->skill(next));
}

}  // namespace battle
