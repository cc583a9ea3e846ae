#pragma once

#include "localserver/Actions.h"
#include "localserver/world/MarchKind.h"
#include "localserver/world/Place.h"

#include <string>
#include <vector>

namespace localserver {

// What an army may be, and how long it is on its way: the client reckons by the same rules. Soldiers are
// counts by their ids.

/// One way, in whole seconds.
double marchSeconds(Caller& caller, Place from, Place to, MarchKind kind, const Data& soldiers);

/// An effect of the castle at its level, such as "array_limit", the marches at a time.
double castleEffect(Caller& caller, const char* effect);
double soldierLimit(Caller& caller, const std::vector<std::string>& heroes);

/// What the army can carry.
double loadOf(Caller& caller, const Data& soldiers);
inline constexpr double powerOfASoldier = 50;  ///< for each point of his strength
/// On the scale of a lord's rating.
double powerOf(Caller& caller, const Data& soldiers, const std::vector<std::string>& heroes = {});

}  // namespace localserver
