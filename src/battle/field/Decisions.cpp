#include "battle/field/Decisions.h"

#include "battle/field/Engagement.h"
#include "battle/field/Field.h"
#include "battle/field/PlaceSearch.h"
#include "battle/teams/BattleTeam.h"

#include <algorithm>

namespace battle {
namespace {

/// A team's view along its row, which holds an enemy of it.
class Neighbours {
public:
    Neighbours(const Teams& row, std::size_t position) : row_(row), position_(int(position)) {}

    /// Null when the team should just walk on. May be a friend, which leaves the team idle.
    TeamBase* chooseTarget() const {
        TeamBase *next = at(+1), *previous = at(-1);
        if (isEnemy(next) && isEnemy(previous)) return nearer(next, previous);
        if (isEnemy(next)) return next;
        if (isEnemy(previous)) return previous;
        if (next && previous) return targetBetweenFriends();
        return firstEnemy(next ? +1 : -1);
    }

private:
    TeamBase* at(int offset) const {
        const int position = position_ + offset;
        return position >= 0 && position < int(row_.size()) ? row_[position] : nullptr;
    }
    bool isEnemy(const TeamBase* other) const { return other && checkEnemy(*at(0), *other); }
    /// The second on a tie.
    TeamBase* nearer(TeamBase* first, TeamBase* second) const {
        return getDistanceByCell(*at(0), *first) < getDistanceByCell(*at(0), *second) ? first : second;
    }

    /// A friend who attacks is taken to be attacking the team beyond him.
    TeamBase* targetBetweenFriends() const {
        if (at(+1)->isAttacking() && at(+2)) return at(-2) ? nearer(at(+2), at(-2)) : at(+2);
        if (at(-1)->isAttacking() && at(-2)) return at(-2);
        TeamBase* nearest = nullptr;
        for (TeamBase* other : row_)
            if (isEnemy(other)) nearest = nearest ? nearer(other, nearest) : other;
        return nearest;
    }

    TeamBase* firstEnemy(int step) const {
        int offset = step;
        while (at(offset) && !isEnemy(at(offset))) offset += step;
        return at(offset);
    }

    const Teams& row_;
    const int position_;
};

/// The next row on the way to the nearest one with enemies, the lower on a tie.
int rowToHeadFor(const Field& field, const BattleTeam& team, int row) {
    for (const int offset : {-1, +1, -2, +2})
        if (field.checkRowEnemy(team, row + offset)) return offset < 0 ? row - 1 : row + 1;
    return Field::noRow;
}

/// Teams that face different ways would block each other for good, so all follow the greater number.
void alignFacing(const Teams& row) {
    const auto facesBack = [](const TeamBase* team) { return team->getDirection() == TEAM_DIRECTION::BACK; };
    const auto back = std::ranges::count_if(row, facesBack), front = std::ssize(row) - back;
    if (back == 0 || front == 0) return;
    for (TeamBase* member : row)
        if (BattleTeam* team = member->asTeam())
            team->turn(front < back ? TEAM_DIRECTION::BACK : TEAM_DIRECTION::FRONT);
}

/// For a team whose row holds no enemy.
void searchOtherRows(Field& field, BattleTeam& team, int row) {
    const int targetRow = rowToHeadFor(field, team, row);
    alignFacing(field.row(row));
    const int column = findEnemy(field, team, targetRow, field.row(row).size() > 1);
    if (column == noPlace) return field.moveTeam(team, team.facingStep());

    const int step = stepTowards(team, column);
    if (column != team.point.x && field.checkMove(team, step))
        field.moveTeam(team, step);
    else
        field.changeRow(team, row, targetRow);
}

void decide(Field& field, BattleTeam& team, int row, std::size_t position) {
    if (team.changeRow() != RowChange::None) return field.continueRowChange(team);
    if (!field.checkRowEnemy(team, row)) return searchOtherRows(field, team, row);
    if (TeamBase* target = Neighbours(field.row(row), position).chooseTarget())
        checkAttack(field, team, *target);
    else
        field.moveTeam(team, team.facingStep());
}

}  // namespace

int decideForAllTeams(Field& field) {
    int attacking = 0;
    for (int row = 1; row <= Field::rowCount; ++row) {
        // By position: the team behind one that leaves the row misses its turn.
        for (std::size_t position = 0; position < field.row(row).size(); ++position) {
            BattleTeam* team = field.row(row)[position]->asTeam();
            if (!team) continue;
            if (team->isAttacking()) ++attacking;
            if (team->checkMove() && !team->checkMoving()) decide(field, *team, row, position);
        }
    }
    return attacking;
}

}  // namespace battle
