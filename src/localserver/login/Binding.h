#pragma once

#include "localserver/Actions.h"

#include <string>

namespace localserver {

/// Whose cities this account of another service opens; empty when it is bound to nobody.
std::string boundPlayer(Caller& caller, const std::string& serviceAccount);

/// True for each service through which the player can come into his cities: "FB", "GP", "VK" and "GC".
Data bindingsOf(Caller& caller);

}  // namespace localserver
