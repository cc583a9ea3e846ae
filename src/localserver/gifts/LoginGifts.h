#pragma once

#include "localserver/Actions.h"

namespace localserver {

/// Counts the days on which the player has logged in, and writes into his account what they have earned him.
void prepareLoginGifts(Caller& caller);

}  // namespace localserver
