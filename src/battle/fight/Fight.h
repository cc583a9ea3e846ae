#pragma once

#include "base/Random.h"
#include "battle/BattleEvents.h"
#include "battle/BattleInputs.h"
#include "battle/Statistics.h"
#include "battle/field/Field.h"
#include "battle/fight/BattleTimer.h"

#include <memory>

namespace battle {

class BattleTables;

/// The state of one battle, which all its rules share. Outsiders reach it through `BattleBase`.
struct Fight {
    Fight(const BattleTables& tables, const BattleRecord& record);
    ~Fight();

    /// Starts the generator again, so that its draws depend on nothing but seed and frame.
    void reseed() { random = Random(std::uint64_t(record.seed) + std::uint64_t(frameIndex)); }
    bool hasEnded() const { return statistics.winner.has_value(); }

    template <class What>
    void tell(const What& what, TeamNo team = 0, FigureNo figure = 0) const {
        if (listener) listener->hear({frameIndex, team, figure, what});
    }

    const BattleTables& tables;
    const BattleRecord& record;
    Switches switches;
    BattleListener* listener = nullptr;

    int frameIndex = 0;
    double loopTime = 0;  ///< seconds since the last state step
    int battleLeftTime = BATTLE_TIME_LIMIT;
    Random random{0};  ///< for random targets and nothing else

    /// All that were ever made, each at its number less 1.
    std::vector<std::unique_ptr<TeamBase>> teams;
    std::vector<std::unique_ptr<BattleHuman>> figures;
    Field field;
    BattleTimer timer;
    /// Ultimates cast by hand since the last frame.
    std::vector<AimedSkill> waitingCasts;
    Statistics statistics;
};

}  // namespace battle
