#pragma once

#include "localserver/Actions.h"

#include <string>

namespace localserver {

inline constexpr int rulersTitle = 1;

/// The title that a lord holds in the kingdom; 0 for none.
std::int64_t kingdomTitleOf(Caller& caller, const std::string& uid);
/// Only he may change what is the king's.
bool isRuler(const Caller& caller);

}  // namespace localserver
