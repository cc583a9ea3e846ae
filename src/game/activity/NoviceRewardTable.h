#pragma once

#include "core/tables/Cost.h"

namespace noviceReward {

/// What a new player gets at the end of the tutorial.
const Amounts<double>& getItemInfo();

}  // namespace noviceReward
