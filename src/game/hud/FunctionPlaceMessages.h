#pragma once

#include "core/tables/CommonEnums.h"
#include "engine/Geometry.h"

#include <vector>

/// Where the buttons of one bar stand on the screen once the bars are rebuilt: a point for each function of
/// `functions::getAllOfDirection`. The bottom bar ends with the button that opens the menu. Nothing answers
/// while the main screen is hidden.
struct FunctionPlaces {
    MAINUI_POS direction{};
    using Answer = std::vector<Vec2>;
};
