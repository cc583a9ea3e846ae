#pragma once

#include "base/Log.h"

#include <string_view>

/// A line for a message in either direction, by its name alone: the bodies hold what players write.
inline void logGateMessage(const char* direction, std::string_view name) {
    if (!name.ends_with("_Empty_Heart")) log::info(direction, name);  // one each second
}
