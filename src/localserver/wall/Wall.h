#pragma once

#include "localserver/Actions.h"

namespace localserver {

/// The record "wall_data" as it is now: ended works are done, and the durability has risen.
Data wallOf(Caller& caller);

bool isWallBurning(Caller& caller);
/// The wall begins to recover.
void putOutFire(Caller& caller);

}  // namespace localserver
