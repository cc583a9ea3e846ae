#pragma once

#include "localserver/Actions.h"

#include <string>

namespace localserver {

/// The power that any lord has for an army that reaches him at that time. A player is taken as he stands.
double powerAt(Caller& caller, const std::string& uid, double when);

}  // namespace localserver
