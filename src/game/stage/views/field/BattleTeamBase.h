#pragma once

#include "battle/BattleEnums.h"
#include "engine/nodes/Node.h"

/// What stands on a cell of the field: a team or a wall.
class BattleTeamBase : public Node {
public:
    battle::Cell cell() const { return cell_; }
    /// Glides there; with no time it jumps. Higher columns are drawn over lower ones.
    void setPositionByPoint(battle::Cell cell, float seconds = 0);
    void setDefaultZorder() { setOrder(cell_.x); }
    void showCountDown(int seconds);
    /// The rules have taken it off the field.
    virtual void leave() { remove(); }

private:
    battle::Cell cell_;
};
