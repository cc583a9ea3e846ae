#pragma once

#include <string>

/// The lord's talent tree.
struct SHOW_LORDTALENTVIEW {};

/// The effect of one talent at each of its levels.
struct GeniusEffect {
    std::string id;
    int lv = 0;  ///< the level to mark; 0 while the talent is not learned
};

/// A talent tree on sample data, which tells the server nothing.
struct LordGenius {};
