#pragma once

#include "base/Data.h"

#include <string>
#include <vector>

/// The content of "NAME.json" in the first folder that has a readable copy; nothing when none has. A copy
/// that can't be read is logged.
Data readTableFile(const std::vector<std::string>& folders, const std::string& name);
