/*
 * Puts teams into a battle. At the start, both camps are built from the record, and malformed
 * positions throw. Walls and monsters join later through a shared path that refuses with 0 if the
 * battle is over or the cells are taken, and that gives them a limited lifetime on the timer. In
 * either case a team is made first, which adds it to the fight's list, and then enters the field.
 */
#include "battle/fight/SetUp.h"

#include "battle/fight/Fight.h"
#include "battle/tables/BattleTables.h"
#include "battle/teams/BattleMonster.h"
#include "battle/teams/BattleWall.h"

#include <stdexcept>

namespace battle {
namespace {

/// By camp: the columns of the front, the middle and the back line.
constexpr int startColumns[2][3] = {{55, 62, 69}, {20, 13, 6}};

template <class Team, class... Arguments>
Team& make(Fight& fight, const Arguments&... arguments) {
    // The reference handed back stays valid as the list grows, because the team itself lives on
    // the heap.
    fight.teams.push_back(std::make_unique<Team>(fight, arguments...));
    return static_cast<Team&>(*fight.teams.back());
}

/// A hero stands in the middle place of his rank, which `hero_pos` counts from the team's front.
int heroSlotOf(const TeamRecord& record, bool enemy) {
    if (!record.hero_pos) return 0;
    if (*record.hero_pos < 0 || *record.hero_pos >= teamRanks) throw std::invalid_argument("bad hero_pos");
    // Position 0 is the front: rank 1 for camp 1, which faces the lower columns, and rank 3 for
    // camp 2, which faces the higher ones.
    return slotAt(enemy ? teamRanks - *record.hero_pos : 1 + *record.hero_pos, middlePlace);
}

void placeTeam(Fight& fight, const TeamRecord& record, int camp) {
    if (record.team_pos < 1 || record.team_pos > teamPositions) throw std::invalid_argument("bad team_pos");
    const bool enemy = camp == 2;
    const LordRecord& lord = fight.record.lord[camp - 1];

    BattleTeam& team = make<BattleTeam>(fight, TeamKind::Soldiers, enemy, record, heroSlotOf(record, enemy));
    // The team keeps a pointer into the battle's record, so the record has to outlive the fight.
    team.record = &record;
    team.totalFighting = lord.sword;
    team.autoSkill = !enemy && isArenaType(fight.record.pk_type);
    if (camp == 1) team.soldier_feature = record.soldier_feature;
    if (BattleHero* hero = team.slots.hero()) {
        hero->lordProperty = lord.lord_property;
        if (const double anger = record.property.find(&Attributes::anger).value_or(0); anger > 0)
            hero->setAnger(anger);
    }
    for (BattleHuman* figure : team.slots.getAllAlive()) figure->setMaxHp();

    const int row = (record.team_pos - 1) % Field::rowCount + 1,
              line = (record.team_pos - 1) / Field::rowCount;
    fight.field.enter(team, row, startColumns[camp - 1][line]);
}

/// For a team that joins a running battle. The listener hears of it once it stands there whole.
template <class Team, class Order>
TeamNo placeLater(Fight& fight, const Order& order, bool enemy, double lifetime) {
    if (fight.hasEnded() || !fight.field.hasRoom(enemy, order.row, order.column)) return 0;
    // Mutes whatever is told while the team is made and enters, so that `TeamEntered` is the first
    // the listener hears of it.
    BattleListener* const listener = std::exchange(fight.listener, nullptr);
    Team& team = make<Team>(fight, order);
    fight.field.enter(team, order.row, order.column);
    // The team owns this entry, so the timer drops it if the team leaves the battle before its
    // time is up.
    fight.timer.addFunction(team, lifetime, job::TimeRunsOut{&team});
    fight.listener = listener;
    team.tell(event::TeamEntered{lifetime});
    return team.no;
}

}  // namespace

void job::TimeRunsOut::run() const { team->runOut(); }

bool isArenaType(std::optional<BATTLE_TYPE> type) {
    using enum BATTLE_TYPE;
    // A missing type equals none of these, so it doesn't count as an arena.
    return type == PVP_ARENA || type == PVP_CROSS_ARENA || type == PVE_BOSS || type == PVP_WORLD_BOSS;
}

void enterBattle(Fight& fight) {
    // Camp 1 goes first and so gets the lower team numbers, which follow the order of creation.
    for (const int camp : {1, 2}) {
        const std::vector<TeamRecord>& teams = fight.record.campList[camp - 1];
        if (teams.size() > teamPositions) throw std::invalid_argument("too many teams in a camp");
        for (const TeamRecord& team : teams) placeTeam(fight, team, camp);
    }
}

TeamNo placeWall(Fight& fight, const WallOrder& order) {
    // A wall always joins camp 1.
    return placeLater<BattleWall>(fight, order, false, order.time);
}

TeamNo placeMonster(Fight& fight, const MonsterOrder& order) {
    // An unknown hero is turned away before anything is made.
    if (!fight.tables.findHero(order.heroId)) return 0;
    return placeLater<BattleMonster>(fight, order, order.enemy, BattleMonster::lifetime);
}

}  // namespace battle
