#pragma once

#include "base/Scope.h"
#include "battle/BattleBase.h"
#include "game/stage/BattleMessages.h"

#include <functional>

/// The battle in the battle scene, with what its rules know nothing of: the clock, the developers' switches
/// and the breath after its end. The stage runs its frames.
class RunningBattle {
public:
    /// `ended` is called half a second after the end, with the statistics and their `time`.
    RunningBattle(const BattleStart& start, WayBack wayBack,
                  std::function<void(const battle::Statistics&)> ended);

    const std::shared_ptr<battle::BattleBase>& battle() const { return battle_; }
    const WayBack& wayBack() const { return wayBack_; }
    /// Notes that what follows the end is there.
    void settle() { isSettled_ = true; }
    bool isSettled() const { return isSettled_; }

private:
    void takeSwitches();
    void watch();

    std::shared_ptr<battle::BattleBase> battle_;
    WayBack wayBack_;
    std::function<void(const battle::Statistics&)> ended_;
    double startTime_;
    bool isSettled_ = false;
    Scope scope_;
};
