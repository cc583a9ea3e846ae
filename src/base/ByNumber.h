#pragma once

#include <cstdint>

/// Lies beneath an enum that JSON gives as numbers. A number without a name is kept as it is.
///
///     enum class LordState : ByNumber { Normal = 1, March = 2 };
using ByNumber = std::int16_t;
