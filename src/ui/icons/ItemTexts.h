#pragma once

#include "base/Words.h"

#include <string>
#include <string_view>

/// What an item does, with the values of the item in the text. Empty for an unknown one.
Finished describeItem(std::string_view id);
/// The text of a way to get an item, such as that of "get_way_5"; empty for the ways that tips leave out.
Finished wayText(int way);
