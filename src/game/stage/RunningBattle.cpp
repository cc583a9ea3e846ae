/*
 * Watches a battle until it has an end, then hands its statistics on once, after a short pause.
 * Until then each look also passes the developers' switches to the battle, so a change reaches a
 * fight that is already going on.
 */
#include "game/stage/RunningBattle.h"

#include "base/Log.h"
#include "core/DebugSwitches.h"
#include "core/ServerClock.h"
#include "engine/Engine.h"
#include "game/hero/ConfigManager.h"

RunningBattle::RunningBattle(const BattleStart& start, WayBack wayBack,
                             std::function<void(const battle::Statistics&)> ended)
    : battle_(std::make_shared<battle::BattleBase>(
          gConfig->tables(), start.data.record,
          battle::BattleOptions{.isReplay = start.extInfo.is_replay, .keepsHash = (*gDebug)["keepsHash"]})),
      wayBack_(std::move(wayBack)),
      ended_(std::move(ended)),
      startTime_(getServerTime()) {
    takeSwitches();
    engine().every(scope_, 0, [this] { watch(); });
}

void RunningBattle::takeSwitches() {
    const DebugSwitches& debug = *gDebug;
    battle_->setSwitches({.noAttack = debug["noAttack"],
                          .noMove = debug["noMove"],
                          .noHurt = debug["noHurt"],
                          .g_debug_test = debug["g_debug_test"],
                          .open = debug["open"]});
}

void RunningBattle::watch() {
    constexpr float breath = 0.5f;
    if (!battle_->checkEnd()) return takeSwitches();
    // Stops the repeated watch. Otherwise each further call would find the battle ended and plan
    // another call of `ended`.
    scope_.end();
    for (const auto& [cast, why] : battle_->skippedCasts())
        log::warn("the replay skips the cast of ", cast.teamId, " after frame ", cast.frameIndex, ": ",
                  describe(why));
    // The timer holds its own copy of `ended_`, which may well destroy this object.
    engine().after(scope_, breath * engine().playSpeed(), [this, ended = ended_] {
        battle::Statistics statistics = battle_->statistics();
        statistics.time = static_cast<std::int64_t>(getServerTime() - startTime_);
        ended(statistics);
    });
}
