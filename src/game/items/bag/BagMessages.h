#pragma once

#include <string>

/// The list in which the player picks the hero who gets an experience item.
struct BagUseExp {
    std::string item_id;
};
