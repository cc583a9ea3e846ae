#pragma once

#include "game/stage/BattleRecords.h"

/// What differs between the types of battle, on the way to the server and back.
struct BattleKind {
    using Fields = Data (*)(const BattleStartOptions& options);
    using Step = void (*)(const BattleResult& verdict, const BattleStartOptions& options);

    std::optional<BATTLE_TYPE> type;
    Fields request;  ///< of the request for the battle
    Fields report;   ///< of the report of its end
    Step book;       ///< applies the verdict, before the result screen opens
    /// Tells the daily tasks, after the result screen has opened; may be null.
    void (*announce)(const Data& info) = nullptr;
};

/// Types without a row of their own share one.
const BattleKind& kindOfBattle(std::optional<BATTLE_TYPE> type);
