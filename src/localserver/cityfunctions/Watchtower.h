#pragma once

#include "localserver/Actions.h"

namespace localserver {

/// Pushes a notice of each march of another lord that is on its way to the player.
void tellWarnings(Caller& caller);

}  // namespace localserver
