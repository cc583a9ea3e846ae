#pragma once

#include "localserver/stage/Camps.h"

namespace localserver {

/// A row of a table that is stored by columns; nothing for an unknown key.
Data packedRow(Caller& caller, const std::string& table, const std::string& key);

/// The enemy of a stage, a tower floor or the expedition. `formation` maps team positions to keys of
/// "barrier_h"; an unknown one is logged and its place stays empty.
Camp campOfUnits(Caller& caller, const Data& formation, std::int64_t power);
/// Deals counts by item to the camp's teams, which drop them as they fall. `dropsOf` gathers them again.
void dealDrops(Camp& camp, const Data& drops);

}  // namespace localserver
