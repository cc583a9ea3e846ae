#pragma once

#include "engine/Geometry.h"

#include <optional>
#include <string>

/// Shows a resource gained from an item: the new total appears in the centre for a moment, and icons fly to
/// its counter. While the main screen is hidden they fly to `otherwise`, and without that nothing is shown.
void showResourceGain(const std::string& code, double count, std::optional<Vec2> otherwise = {});
