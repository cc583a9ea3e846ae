#pragma once

#include "base/Log.h"

#include <string_view>

/// Logs a gate message in either direction, by name only: the bodies hold what players write.
inline void logGateMessage(const char* direction, std::string_view name) {
    if (!name.ends_with("_Empty_Heart")) log::info(direction, name);  // one each second
}
