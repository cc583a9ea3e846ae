#pragma once

#include <cstdint>

/// The screen of one of the king's boxes. Leaving it gives the box up.
struct KingGift {
    std::int64_t bid = 0;
};
