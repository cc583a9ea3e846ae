#pragma once

#include "game/stage/BattleRecords.h"

/// Opens the result screen over the battle scene.
struct BattleResultScreen {
    BattleResult data;
    std::optional<std::string> battle_id;
    std::optional<BATTLE_TYPE> battle_type;
    std::optional<HarmRank> harmRankData;
};

/// Opens the damage analysis of the last battle.
struct DamageAnalysis {
    BattleResult result_data;
    bool leadsOut = false;  ///< closing it leaves the battle scene: there is no result below
};
