#pragma once

#include "core/player/PlayerMessages.h"
#include "core/tables/ItemTable.h"

#include <optional>
#include <string>

/// What an item is used on. It travels unchanged in the request `Use_All_Item`.
struct ItemTarget {
    std::optional<std::string> object, queue, timer_id;
};
/// A dialog that uses so many of one item.
struct SHOW_USE_ONE_ITEM_VIEW {
    std::string itemId;
    int itemNum = 1;
    int isDiamond = 1;  ///< 1: only what the bag holds; 2: what it lacks is bought
    ItemTarget target;
};
struct REMOVE_USE_ONE_ITEM_VIEW {};

/// A hero may be raised to the next rank, or the material for it has come.
struct ADD_NEW_MR_ITEM {};
struct ADD_NEW_MRIT_ITEM {};

/// An item has been used. Screens that wait for it close or go on.
struct SC_USE_ITEM {
    std::string itemId;
    Data info;  ///< what the server says of it
};

struct Bag {};
/// Where equipment is taken apart.
struct ResolveAction {};
