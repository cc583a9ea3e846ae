#pragma once

#include "battle/BattleEvents.h"
#include "battle/field/Shape.h"
#include "battle/fight/LogicBase.h"
#include "battle/figures/Damage.h"

#include <cstdlib>

namespace battle {

class BattleTeam;
struct Fight;
enum class TargetKind : std::uint8_t;

/// Whatever stands on the field and can be fought. Its answers are those of an obstacle.
class TeamBase : public LogicBase {
public:
    /// Null for a wall.
    BattleTeam* asTeam();
    const BattleTeam* asTeam() const;
    void tell(const BattleEvent::What& what) const;

    virtual void setPosition(Cell pos) { point = pos; }
    Point getWorldPos() const { return getPositionByPoint(point); }
    TEAM_DIRECTION getDirection() const { return direction_; }
    TEAM_STATES state() const { return state_; }
    bool isAttacking() const { return state_ == TEAM_STATES::ATTACK; }
    int camp() const { return enemy ? 2 : 1; }

    /// The shape as it was last worked out. Reach and ranks go by this one, though figures may have died
    /// since.
    const Shape& getOldStruct() const { return shape_; }
    virtual const Shape& getStruct() { return shape_; }
    /// Columns that the team reaches towards its facing side, and away from it.
    int getFrontCellWidth() const { return facesBack() ? shape_.frontCellWidth : shape_.backCellWidth; }
    int getBackCellWidth() const { return facesBack() ? shape_.backCellWidth : shape_.frontCellWidth; }

    /// By which skills find the strong and the weak.
    virtual double getHpRate() const { return 0; }
    /// The hurt of a skill.
    virtual void teamHurt(Damage damage, TargetKind kind) = 0;
    /// The time of a wall or a monster is over.
    virtual void runOut() { removeTag = true; }

    Fight& fight;
    const TeamKind kind;
    const bool enemy;  ///< of camp 2
    Cell point;
    bool removeTag = false;    ///< the next state step takes it off the field
    double totalFighting = 0;  ///< its lord's power

protected:
    TeamBase(Fight& fight, TeamKind kind, bool enemy);
    bool facesBack() const { return direction_ == TEAM_DIRECTION::BACK; }

    TEAM_DIRECTION direction_;
    TEAM_STATES state_ = TEAM_STATES::STAND;
    Shape shape_;
};

inline bool checkEnemy(const TeamBase& a, const TeamBase& b) { return a.enemy != b.enemy; }
inline int getDistanceByCell(const TeamBase& a, const TeamBase& b) { return std::abs(a.point.x - b.point.x); }
/// −1 for a lower column than the team's, else +1.
inline int stepTowards(const TeamBase& team, int column) { return column < team.point.x ? -1 : +1; }

}  // namespace battle
