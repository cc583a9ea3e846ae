#include "battle/teams/Refill.h"

#include "battle/fight/Fight.h"
#include "battle/teams/BattleTeam.h"

namespace battle {
namespace {

constexpr std::size_t leastSoldiers = 5;

bool checkCover(const BattleTeam& team) {
    const TeamBuffs::Counters& counters = team.buffs.counters();
    return counters.noMoving == 0 && counters.noAction == 0 && team.slots.soldiers().size() >= leastSoldiers;
}

/// The first on a tie; null for a slot of the back rank.
BattleSoldier* findMover(const BattleTeam& team, int slot) {
    BattleSoldier* nearest = nullptr;
    double least = 0;
    for (BattleSoldier* soldier : team.slots.soldiers()) {
        const bool isBehind = (rankOf(slot) - rankOf(soldier->index)) * team.facingStep() > 0;
        if (!isBehind || soldier->covering) continue;
        const double distance = getDistanceInTeam(soldier->index, slot);
        if (nearest && distance >= least) continue;
        nearest = soldier;
        least = distance;
    }
    return nearest;
}

/// The slot is the soldier's at once; he strikes again when he is there.
void walk(BattleSoldier& soldier, int slot) {
    const double seconds = getDistanceInTeam(soldier.index, slot) / SOLDIER_COVER_SPEED;
    soldier.change(TEAM_STATES::RUN);
    soldier.covering = true;
    soldier.team.slots.reserve(soldier, slot);
    soldier.tell(event::WalkBegun{slot, seconds});
    soldier.team.fight.timer.addFunction(soldier, seconds, job::WalkEnds{&soldier, slot});
}

/// The places are looked at once, before anybody walks. The hero blocks those beside him.
void refillRank(BattleTeam& team, int rank) {
    std::array<bool, placesInRank + 2> isTaken{};  // by place, with room for one beyond each end
    for (const BattleHuman* figure : team.slots.getAllAlive()) {
        if (rankOf(figure->index) != rank) continue;
        const int place = placeOf(figure->index);
        isTaken[place] = true;
        if (figure->isHero()) isTaken[place - 1] = isTaken[place + 1] = true;
    }
    for (int place = 1; place <= placesInRank; ++place)
        if (!isTaken[place]) coverPos(team, slotAt(rank, place));
}

}  // namespace

void job::WalkEnds::run() const {
    BattleTeam& team = figure->team;
    team.slots.setIndex(*figure, slot);
    figure->covering = false;
    figure->tell(event::WalkEnded{});
    figure->change(TEAM_STATES::STAND);
    team.fight.field.teamSoldierCoverPos(team);
    team.structChange = true;
}

void coverPos(BattleTeam& team, int slot) {
    if (!checkCover(team)) return;
    BattleSoldier* first = findMover(team, slot);
    if (!first) return;
    const int left = first->index;
    walk(*first, slot);
    if (BattleSoldier* second = findMover(team, left)) walk(*second, left);
}

void checkAbleCover(BattleTeam& team) {
    if (!checkCover(team)) return;
    refillRank(team, team.getOldStruct().firstRow);
    refillRank(team, middleRank);
}

}  // namespace battle
