#pragma once

#include "core/tables/Cost.h"

#include <map>

/// Daily rewards of the resource islands.
namespace isres_daily_reward {

/// What so many medals bring, by the number of wins. Null for a count outside the table.
const std::map<int, Amounts<double>>* getRewardByMedalNum(int medals);

}  // namespace isres_daily_reward
