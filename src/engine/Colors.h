#pragma once

#include "engine/Geometry.h"

#include <optional>
#include <string_view>

/// "#f66b06", or a colour of the game by its name: "ricewhite". Nothing for any other text.
std::optional<Color> readColor(std::string_view text);
