#pragma once

#include "battle/BattleEnums.h"
#include "game/formation/FormationRecords.h"

#include <functional>
#include <memory>
#include <optional>

class FormationDraft;

/// The stage of the campaign that is to be fought.
struct PreWarStage {
    std::optional<std::string> index;  ///< "BR1_4"
    DUNGEON_TYPE type = DUNGEON_TYPE::NOR;
    std::optional<std::string> map_id;
    std::optional<int> dc_lv;
};

/// The battle that a pre-battle screen leads to.
struct PreWarBattle {
    battle::BATTLE_TYPE battleType = battle::BATTLE_TYPE::PVP_ARENA;
    PreWarStage stageData;

    // --- The opponent in an arena
    std::optional<int> rank;
    std::string uid;
    double sword = 0;                           ///< his power, as the caller's list showed it
    std::function<void(double)> onSwordChange;  ///< hears his present power
};

// --- Screens, for `openViewEx`
/// The formation before a battle against a stage or the guild's boss.
struct FormationPreWar {
    PreWarBattle battleInfo;
};
/// An editor's draft beside the enemy.
struct FormationCompare {
    std::shared_ptr<FormationDraft> draft;
    EnemyFormation enemyFormationData;
};
