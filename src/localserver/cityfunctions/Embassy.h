#pragma once

#include "localserver/Actions.h"

namespace localserver {

/// Pushes who of other lords is in the player's city.
void tellEmbassy(Caller& caller);

}  // namespace localserver
