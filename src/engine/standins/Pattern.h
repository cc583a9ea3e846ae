#pragma once

#include <string_view>

/// In the pattern "*" stands for any text, "?" for one character and "#" for a number.
bool fitsPattern(std::string_view pattern, std::string_view name);
