#pragma once

#include "base/Data.h"

#include <string>

/// The boxes that the king strews.
struct KingBoxes {
    struct Answer {
        Data boxes;             ///< live, by their ids
        int get_num_limit = 0;  ///< how many a player may pick up
    };
};
/// Asks the server which of them lie about.
struct UpdateBoxStatus {};
/// How many may share in a box of this type.
struct KingGiftLimit {
    std::string bType;
    using Answer = int;
};
