#pragma once

#include "battle/field/Grid.h"

#include <vector>

namespace battle {

class BattleTeam;
class TeamBase;

using Teams = std::vector<TeamBase*>;
/// The nine of a camp, and room for walls and monsters.
inline constexpr std::size_t mostTeamsOfSide = 16;

/// The attacker strikes in every state step for as long as the pair lasts.
struct AttackingPair {
    BattleTeam* attacker;
    TeamBase* target;
};

/// Where the teams stand, and how they move. Steps are −1 towards the lower columns and +1 towards the
/// higher.
class Field {
public:
    static constexpr int rowCount = 3;
    static constexpr int noRow = 0;
    static constexpr std::array<int, rowCount> rowPosy{8, 15, 22};

    Field();

    /// From 1 to 3.
    Teams& row(int number) { return rows[number - 1]; }
    const Teams& row(int number) const { return rows[number - 1]; }
    Teams& army(bool enemy) { return enemy ? enemyArmy : selfArmy; }
    const Teams& army(bool enemy) const { return enemy ? enemyArmy : selfArmy; }
    /// False for a row that doesn't exist.
    bool checkRowEnemy(const TeamBase& team, int rowNumber) const;

    bool hasRoom(bool enemy, int rowNumber, int column) const;
    void enter(TeamBase& team, int rowNumber, int column);
    void remove(TeamBase& team);
    /// Brings the marks of the team's cells up to its shape.
    void teamSoldierCoverPos(TeamBase& team);

    /// Turns the team that way and tells whether the cell ahead of it is free.
    bool checkMove(BattleTeam& team, int step);
    /// One cell along the row; the team stands if that cell is taken.
    void moveTeam(BattleTeam& team, int step);
    /// Lets the team set out for the next row, if its cells there are free. It belongs to that row at once.
    void changeRow(BattleTeam& team, int from, int to);
    /// One cell towards the row for which the team has set out, whatever is in the way.
    void continueRowChange(BattleTeam& team);

    Grid grid;
    /// Each by ascending columns, as they were when its teams entered it.
    std::array<Teams, rowCount> rows;
    /// Camps 1 and 2, in the order of their lists, until a skill that looks for the weakest sorts one.
    Teams selfArmy, enemyArmy;
    std::vector<AttackingPair> attacking_teams;

private:
    /// Frees the cells of the team's last shape where it stands, and takes those of its present one at `pos`.
    void mark(TeamBase& team, Cell pos);
    void setTeamCell(BattleTeam& team, Cell pos);
    void insert(TeamBase& team, int rowNumber);
};

}  // namespace battle
