#pragma once

#include "base/Words.h"

#include <string>
#include <string_view>

/// What an item does, with the values of the item in the text. Empty for an unknown one.
Finished describeItem(std::string_view id);
/// "get_way_5"; nothing for the ways that tips leave empty.
Finished wayText(int way);
