#pragma once

#include "localserver/Actions.h"
#include "localserver/world/Place.h"

namespace localserver {

/// What nature has put on a cell: a field, a monster or a nest, always the same one on the same cell. Nothing
/// on most cells.
Data wildCell(Caller& caller, Place place);

/// A field of a resource (1 food to 5 gold) or a monster (1 to 9), as new.
Data makeField(Place place, std::int64_t resource, std::int64_t level);
Data makeMonster(Place place, std::int64_t type, std::int64_t level);

/// When what has been taken from the wild cell, or done to it, is made good.
double regrowth(const Caller& caller, Place place);

/// Whether the land can carry anything: no water, no mountain.
bool isPlainLand(Caller& caller, Place place);

}  // namespace localserver
