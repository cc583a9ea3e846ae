#pragma once

#include "localserver/Actions.h"

namespace localserver {

/// What the merchant ship offers the player: "endTime", and under "normal" and "special" the states of its
/// goods and of its package. When its time is over, it brings others.
Data shipOf(Caller& caller);

/// For a package that the player has paid in the phone's store.
void sellShipPackage(Caller& caller, const std::string& package);

}  // namespace localserver
