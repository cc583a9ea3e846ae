#pragma once

#include "localserver/buffs/Boosts.h"

#include <string>

namespace localserver {

/// Takes the lord of a castle that the player has beaten, as far as his prison has room. False for one who
/// sits there already.
bool arrest(Caller& caller, const std::string& uid, double when);

/// Pushes how many lords he holds.
void tellPrisoners(const Caller& caller);

/// What the altar gives after an execution.
Boost altarBoost(Caller& caller);
/// What the highest of the prisoners is worth to a prison of the top level.
Boost prisonBoost(Caller& caller);

}  // namespace localserver
