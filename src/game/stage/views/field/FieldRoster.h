#pragma once

#include "battle/BattleEnums.h"
#include "game/stage/views/field/BattleHumanView.h"
#include "game/stage/views/field/BattleTeamView.h"
#include "game/stage/views/field/FieldKit.h"

namespace battle {
class BattleBase;
}

/// Makes the views of a battle's teams and figures, and finds them by their numbers.
class FieldRoster {
public:
    /// Makes no view yet.
    FieldRoster(const battle::BattleBase& battle, Node& teamLayer);

    FieldKit& kit() { return kit_; }
    /// Replaces all views by those of the teams that stand on the field now.
    void rebuild();
    BattleTeamBase& create(const battle::TeamInfo& team);

    // --- Null for what is no longer seen, or is of another kind
    BattleTeamBase* standing(battle::TeamNo no) const;
    BattleTeamView* team(battle::TeamNo no) const { return dynamic_cast<BattleTeamView*>(standing(no)); }
    BattleHumanView* figure(battle::FigureNo no) const;
    std::vector<BattleTeamView*> teams() const;

    // --- On the map, also for what is no longer seen
    Vec2 placeOf(battle::TeamNo no) const;
    /// The team's place stands in for a figure that is 0 or has faded.
    Vec2 placeOf(battle::TeamNo team, battle::FigureNo figure) const;

private:
    const battle::BattleBase& battle_;
    FieldKit kit_;
    Node &layer_, &fallen_;
    std::vector<Weak<BattleTeamBase>> teams_;
    std::vector<Weak<BattleHumanView>> figures_;
};
