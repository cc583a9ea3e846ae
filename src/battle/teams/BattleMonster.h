#pragma once

#include "battle/teams/BattleTeam.h"

namespace battle {

/// A hero without soldiers who leaves when his time is over.
class BattleMonster : public BattleTeam {
public:
    static constexpr double lifetime = 15;  ///< seconds

    BattleMonster(Fight& fight, const MonsterOrder& order);

    /// Counts as the hero's death.
    void runOut() override;
};

}  // namespace battle
