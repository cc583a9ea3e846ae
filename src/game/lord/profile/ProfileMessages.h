#pragma once

#include "base/Data.h"

#include <string>

/// The profile of a player's lord, with his heroes and his mount.
struct CheckLord {
    std::string key;  ///< the player's uid or uidk, whichever the opening list holds
};

/// The statistics of the player's own lord and city.
struct LordDetail {
    Data statistics;  ///< "base", "group", "city_res" and "island"
};
