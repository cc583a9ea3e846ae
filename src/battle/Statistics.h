#pragma once

#include "battle/BattleRecord.h"

class Data;

namespace battle {

/// What one team did and lost. A value that nothing has written is absent, in JSON too.
struct TeamStatistics {
    std::optional<int> soldierDead;
    std::optional<std::string> heroDead;  ///< the hero's id
    std::optional<double> output;         ///< all damage dealt, before shields and immunities
    std::optional<double> soldier;        ///< the part of `output` that the soldiers dealt to teams
    /// The hero's, when the team left the field or the battle ended.
    std::optional<double> residualHP, residualAnger;
    friend bool operator==(const TeamStatistics&, const TeamStatistics&) = default;
};

/// The result of a battle. It grows while the battle runs and is complete once it has a winner.
struct Statistics {
    std::optional<int> winner;  ///< a camp
    std::int64_t time = 0;      ///< seconds by the clock; the rules know none and leave it 0
    std::int64_t seed = 0;      ///< set at the end
    std::vector<RecordedCast> replay;
    std::array<std::array<TeamStatistics, teamPositions>, 2> sides;  ///< camp 1, then camp 2

    /// Null for a camp that is not 1 or 2, or a position outside 1 to 9.
    TeamStatistics* team(int camp, int teamPos);
    const TeamStatistics* team(int camp, int teamPos) const;

    /// As the server takes it: `winner`, `time`, `lordUse`, `replay` with the casts under "1", "2" … beside
    /// `seed`, and the camps "1" and "2", each with six maps by team position.
    Data getData() const;

    friend bool operator==(const Statistics&, const Statistics&) = default;
};

}  // namespace battle
