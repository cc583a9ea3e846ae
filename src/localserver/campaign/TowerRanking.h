#pragma once

#include "localserver/Actions.h"

#include <cstdint>
#include <vector>

namespace localserver {

/// All who have cleared a floor, the best first, each with the `dnf_type` and `dnf_lv` of his highest one.
std::vector<Data> towerClimbers(Caller& caller);
/// What the tower's lists show of the player himself.
Data towerPortrait(const Caller& caller);
/// The player's place in the tower's ranking; 0 before his first floor.
std::int64_t towerPlaceOf(Caller& caller);

}  // namespace localserver
