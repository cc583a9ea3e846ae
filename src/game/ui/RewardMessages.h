#pragma once

#include "base/Data.h"

/// Shows what the player has received: the icons fly to where it is counted.
struct GainReward {
    Data rewards;  ///< counts by the codes of items and resources
};
