/*
 * Keeps the teams' places in three forms that must agree: the taken cells of the grid, the lists
 * of teams by row, and the two armies. enter and remove change all three, while a step within a
 * row only touches the grid and the team's point. A change of row moves the team to the new list
 * at once and then walks it there, one cell for each call of continueRowChange.
 */
#include "battle/field/Field.h"

#include "battle/teams/BattleTeam.h"

#include <algorithm>

namespace battle {

Field::Field() {
    for (Teams& teams : rows) teams.reserve(2 * mostTeamsOfSide);
    attacking_teams.reserve(4 * mostTeamsOfSide);  // a team that starts anew has two pairs for a while
}

// Rows outside the field answer false, so a caller may probe two rows up or down without checking
// the edge.
bool Field::checkRowEnemy(const TeamBase& team, int rowNumber) const {
    if (rowNumber < 1 || rowNumber > rowCount) return false;
    return std::ranges::any_of(row(rowNumber),
                               [&](const TeamBase* other) { return checkEnemy(team, *other); });
}

bool Field::hasRoom(bool enemy, int rowNumber, int column) const {
    if (rowNumber < 1 || rowNumber > rowCount) return false;
    const Cell pos{column, rowPosy[rowNumber - 1]};
    return (enemy ? enemyArmy : selfArmy).size() < mostTeamsOfSide && Grid::contains(pos) &&
           grid.checkCellsByPos(pos);
}

// Doesn't test for room; hasRoom answers that. The position must be set before insert, which sorts
// by it.
void Field::enter(TeamBase& team, int rowNumber, int column) {
    const Cell pos{column, rowPosy[rowNumber - 1]};
    grid.setCellByPos(pos, team.getStruct().occupied, true);
    team.setPosition(pos);
    insert(team, rowNumber);
    army(team.enemy).push_back(&team);
}

// Frees the cells of the old struct, since those are the ones marked last, and looks through all
// rows because the caller doesn't name one.
void Field::remove(TeamBase& team) {
    grid.setCellByPos(team.point, team.getOldStruct().occupied, false);
    for (Teams& teams : rows) std::erase(teams, &team);
    std::erase(army(team.enemy), &team);
}

void Field::teamSoldierCoverPos(TeamBase& team) { mark(team, team.point); }

// Turns the team even when the way is blocked. For a team at x 10 with a front width of 2, a step
// up looks at x 13 and a step down at x 8.
bool Field::checkMove(BattleTeam& team, int step) {
    team.face(step);
    const Cell pos = team.point;
    const int width = team.getFrontCellWidth();
    // At the high edge, a team that looks beyond the grid is answered by the cell on its low side.
    const Cell high{pos.x + width + 1, pos.y}, low{pos.x - width, pos.y};
    const Cell ahead = step > 0 && Grid::contains(high) ? high : low;
    return Grid::contains(ahead) && !grid.isTaken(ahead);
}

void Field::moveTeam(BattleTeam& team, int step) {
    if (!team.checkMove()) return;
    if (checkMove(team, step))
        setTeamCell(team, {team.point.x + step, team.point.y});
    else
        team.change(TEAM_STATES::STAND);
}

void Field::changeRow(BattleTeam& team, int from, int to) {
    if (to == noRow) return;
    const Cell target{team.point.x, rowPosy[to - 1]};
    if (!grid.checkCellsByPos(target)) return;

    std::erase(row(from), &team);
    insert(team, to);
    // Takes the cells at the destination before the walk starts, so no other team can settle there
    // meanwhile. The team's present cells stay taken too.
    grid.setCellByPos(target, team.getStruct().occupied, true);
    team.destination = target.y;
    team.setChangeRow(target.y < team.point.y ? RowChange::ToLowerY : RowChange::ToHigherY);

    // A team at the end of its new row that it looks towards has no other team of the row ahead,
    // so it turns round.
    const TeamBase* outermost =
        team.getDirection() == TEAM_DIRECTION::BACK ? row(to).front() : row(to).back();
    if (outermost == &team) team.face(-team.facingStep());
}

// From y 5 to a destination of 8, three calls walk and the fourth ends the change.
void Field::continueRowChange(BattleTeam& team) {
    const Cell pos = team.point;
    if (pos.y != team.destination)
        return setTeamCell(team, {pos.x, pos.y + (team.destination > pos.y ? 1 : -1)});
    team.setChangeRow(RowChange::None);
    team.change(TEAM_STATES::STAND);
}

// Frees before it takes, because the old and new cells can overlap; the other way round, the team
// would lose cells it stands on.
void Field::mark(TeamBase& team, Cell pos) {
    grid.setCellByPos(team.point, team.getOldStruct().occupied, false);
    grid.setCellByPos(pos, team.getStruct().occupied, true);
}

void Field::setTeamCell(BattleTeam& team, Cell pos) {
    // Must run before setPosition, since mark finds the old cells by the team's point.
    mark(team, pos);
    team.setPosition(pos);
    team.change(TEAM_STATES::RUN);
}

// Keeps the row sorted by rising x, which the choice of neighbours relies on. A team with the same
// x as another goes behind it.
void Field::insert(TeamBase& team, int rowNumber) {
    Teams& teams = row(rowNumber);
    const auto isAbove = [&](const TeamBase* other) { return other->point.x > team.point.x; };
    teams.insert(std::ranges::find_if(teams, isAbove), &team);
}

}  // namespace battle
