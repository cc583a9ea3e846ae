#pragma once

#include "engine/Geometry.h"

#include <string>

/// New soldiers walk from their barracks into the city.
struct SoldierMove {
    Vec2 start;           ///< on the city map
    int build_idu = 0;    ///< the barracks' slot, which has its route
    std::string soldier;  ///< the figure: "S" and the number of the soldiers' type
    int lv = 0;           ///< of the figure's looks
};
