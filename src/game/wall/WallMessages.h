#pragma once

#include <optional>
#include <string>

struct SHOW_CITY_WALL_MAIN_VIEW {};
struct SC_CITY_WALL_DATA {
    std::optional<std::string> trap;  ///< the kind that was ordered
};
struct REMOVE_CITY_WALL_TRAIN_TRAP_VIEW {};
/// The traps of the city wall.
struct SHOW_CITY_WALL_TRAP_VIEW {};

/// An item has moved the end of a work. Ignored when the work is not the wall's.
struct HurryWall {
    std::string object;  ///< the id of the wall, or "repair" or "train" for its traps
    double end_time = 0;
};
