#pragma once

#include "localserver/Actions.h"

namespace localserver {

// The king's boxes lie about in two windows of the day. Each account finds one of each type in every window.

/// What the chat tells of a box that the player shares; nothing when he has none of this `pid`.
Data sharedKingBox(Caller& caller, const Data& pid);

}  // namespace localserver
