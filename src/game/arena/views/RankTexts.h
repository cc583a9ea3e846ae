#pragma once

#include "base/Text.h"

#include <string>

/// A band of ranks: "11-20", or the only one.
inline std::string ranksText(int first, int last) {
    return first == last ? text::of(first) : text::of(first, "-", last);
}
