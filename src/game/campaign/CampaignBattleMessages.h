#pragma once

#include "base/Data.h"
#include "core/LorwickConfig.h"

#include <map>
#include <optional>
#include <string>

// What the battle manager tells the campaign.

/// The server has judged the battle of a stage: stars, attempts, lord, heroes, items and the box follow.
struct AttackDungeonCallback {
    Data info;
    std::string index;  ///< the stage
    DUNGEON_TYPE type = DUNGEON_TYPE::NOR;
};
/// The same for a floor of the tower, which adds the items of a win.
struct AttackDnfEndCallback {
    Data info;
    std::optional<int> dc_lv;  ///< the grade at which the floor was fought
};
/// The levels that heroes have gained in the last battle, by hero. Empty clears them.
struct SetHeroLvUpInfo {
    std::map<std::string, int> levels;
};
struct HeroLvUpInfo {
    using Answer = std::map<std::string, int>;
};
/// The experience that each hero gains by winning a stage.
struct HeroExpOfStage {
    std::string stage_id;
    using Answer = double;
};
/// A battle on a stage, or a sweep of several, that the player wants.
struct StageAttempt {
    std::string stage_id;
    int count = 1;
};
/// Nothing clears it.
struct SetLastStageBattleData {
    std::optional<StageAttempt> data;
};
