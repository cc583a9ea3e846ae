#pragma once

#include "base/Data.h"

#include <string>

/// A table as people read it, for files that no program reads back:
///
///     {
///         [3] = {
///             name = "The \"Wall\"",
///         },
///     }
///
/// The depth is that of the place where it shall stand.
std::string table2String(const Data& table, int depth = 0);
