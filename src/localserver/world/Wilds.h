#pragma once

#include "localserver/Actions.h"
#include "localserver/world/Place.h"

namespace localserver {

/// What nature has put on a cell: always the same field, or a monster or a nest, of which each season brings
/// another one. Nothing on most cells.
Data wildCell(Caller& caller, Place place);

/// A field of a resource (1 food to 5 gold) or a monster (1 to 9), as new.
Data makeField(Place place, std::int64_t resource, std::int64_t level);
Data makeMonster(Place place, std::int64_t type, std::int64_t level);

/// How long what players have taken or done there takes to be made good.
inline constexpr double regrowth = 4 * 3600;
/// Until when a monster or nest that nobody has touched stays.
double seasonEnd(double now, Place place);

}  // namespace localserver
