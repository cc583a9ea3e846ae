#pragma once

#include "localserver/Actions.h"

namespace localserver {

/// So many more soldiers of that kind stand in the player's city; a negative count takes them away.
void addSoldiers(Caller& caller, const std::string& id, double count);

}  // namespace localserver
