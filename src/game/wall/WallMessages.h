#pragma once

#include <optional>
#include <string>

struct SC_CITY_WALL_DATA {
    std::optional<std::string> trap;  ///< the kind that was ordered
};

struct SHOW_CITY_WALL_MAIN_VIEW {};
struct REMOVE_CITY_WALL_MAIN_VIEW {};
/// The durability of the wall.
struct SHOW_CITY_WALL_BUILD_VIEW {};
struct REMOVE_CITY_WALL_BUILD_VIEW {};

// --- Traps
/// All kinds of traps.
struct SHOW_CITY_WALL_TRAP_VIEW {};
struct REMOVE_CITY_WALL_TRAP_VIEW {};
struct SHOW_CITY_WALL_TRAIN_TRAP_VIEW {
    std::string id;
};
struct REMOVE_CITY_WALL_TRAIN_TRAP_VIEW {};
/// The repair of damaged traps.
struct SHOW_CITY_WALL_RECOVERY_VIEW {};
struct REMOVE_CITY_WALL_RECOVERY_VIEW {};
struct SHOW_CITY_WALL_DESTROY_VIEW {
    std::string id;
};
struct REMOVE_CITY_WALL_DESTROY_VIEW {};

/// An item has moved the end of a work. Ignored when the work is not the wall's.
struct HurryWall {
    std::string object;  ///< the id of the wall, or "repair" or "train" for its traps
    double end_time = 0;
};
