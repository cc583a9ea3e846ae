#pragma once

#include "game/lord/LordExperience.h"

#include <string_view>

struct GrowthCondition;

/// Holds a condition against the player's city, heroes and lord. `reached` is the progress that screens show:
/// the best level where one thing is to reach a level, else the count. Unknown conditions are never met.
GoalProgress evaluate(const GrowthCondition& condition);
GoalProgress getGrowthTaskState(std::string_view id);
