#pragma once

#include "core/LorwickConfig.h"

#include <string>

/// The dialog that tells where an item can be had, and leads there.
///
///     openView(ItemAccess{.item = "H1S", .isSoul = true});
struct ItemAccess {
    std::string item;
    bool isSoul = false;   ///< a hero's soul stone
    std::string asker;     ///< the hero, the piece of equipment or the fashion of the asking screen
    ACCESS_WAY typeId{};   ///< what heroes and lord rebuild when the player comes back
    bool isClose = false;  ///< other screens close, too, before a shop opens
};
