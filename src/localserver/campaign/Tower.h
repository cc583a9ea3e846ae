#pragma once

#include "localserver/Actions.h"

#include <cstdint>

namespace localserver {

/// The player's place in the tower's ranking; 0 before his first floor.
std::int64_t towerPlaceOf(Caller& caller);

}  // namespace localserver
