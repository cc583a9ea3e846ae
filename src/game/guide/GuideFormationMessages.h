#pragma once

#include <string>

/// For the statistics of the first steps: the player goes from the pre-battle screen to a stage's battle.
struct ClickFormationPreWarViewBRToBattle {
    std::string stage_id;
};
