#pragma once

#include "battle/BattleRecord.h"
#include "game/stage/BattleRecords.h"

#include <functional>
#include <memory>

namespace battle {
class BattleBase;
}

/// A battle's record, for the rules and for the screens.
struct BattleData {
    battle::BattleRecord record;
    /// What came beside it: `names`, and at times `hero_list` and `output`. Its `info` is the whole record as
    /// JSON, with what no rule reads: the lords' looks and ranks, the heroes' quality.
    BattleResult given;
};

/// What a battle begins with.
struct BattleStart {
    BattleData data;
    ReplayInfo extInfo;
    std::optional<std::string> mapId;
    std::optional<int> dc_lv;
    bool autoFightLock = false;
};

/// The battle scene stands and the teams are at their start cells: the stage shows the battle and runs its
/// frames. The battle manager notices the end by itself and goes on from there.
struct EnterBattleStage {
    BattleStart start;
    std::shared_ptr<battle::BattleBase> battle;
};
/// Leads out of the battle scene for what can only open elsewhere. False when there is no battle.
struct LeaveBattle {
    std::function<void()> opens;
    using Answer = bool;
};
/// Replaces the loading screen by the scene of this battle.
struct ShowBattleScene {
    EnterBattleStage stage;
};
