#pragma once

#include <string>

/// The lord's talent tree.
struct SHOW_LORDTALENTVIEW {};
struct REMOVE_LORDTALENTVIEW {};

/// One talent, to be raised or unlocked.
struct SHOW_LEVELUPTALENTVIEW {
    std::string id;
};
struct REMOVE_LEVELUPTALENTVIEW {};

/// Offers to forget all talents and get their points back.
struct SHOW_RESETTALENTVIEW {};
struct REMOVE_RESETTALENTVIEW {};

/// What talent points are for.
struct SHOW_TIPSTALENTVIEW {};
struct REMOVE_TIPSTALENTVIEW {};

/// The effect of one talent at each of its levels.
struct SHOW_TIPSEXPLAINTALENTVIEW {
    std::string id;
    int lv = 0;  ///< the level to mark; 0 while the talent is not learned
};
struct REMOVE_TIPSEXPLAINTALENTVIEW {};
/// The same for the tree on sample data.
struct GeniusEffect {
    std::string id;
    int lv = 0;
};

/// A talent tree on sample data, which tells the server nothing.
struct LordGenius {};
