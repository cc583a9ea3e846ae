#pragma once

#include <string>

/// An item has moved the end of a work. Ignored when the work is not the wall's.
struct HurryWall {
    std::string object;  ///< the id of the wall, or "repair" or "train" for its traps
    double end_time = 0;
};
