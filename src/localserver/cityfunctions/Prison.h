#pragma once

#include "localserver/Actions.h"

#include <string>

namespace localserver {

/// Takes the lord of a castle that the player has beaten, as far as his prison has room.
void arrest(Caller& caller, const std::string& uid, double when);

}  // namespace localserver
