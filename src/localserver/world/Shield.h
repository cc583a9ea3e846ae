#pragma once

#include "localserver/Actions.h"
#include "localserver/world/MarchKind.h"

namespace localserver {

/// Whether such a march costs the player the shield of his castle. The client warns him of the same ones.
bool endsShield(MarchKind kind, const Data& target);
/// Ends it, if there is one, and shows the bare castle.
void dropShield(Caller& caller);

}  // namespace localserver
