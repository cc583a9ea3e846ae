#pragma once

#include "core/player/PlayerMessages.h"
#include "core/tables/ItemTable.h"
#include "game/world/WorldMessages.h"

#include <functional>
#include <optional>
#include <string>

/// A work in the city that items speed up.
struct WorkToHurry {
    std::string timer_id;  ///< counts it down
    int build_idu = 0;
    int queue_id = 0;  ///< of a construction
};

/// The items of one kind, to use or to buy.
struct SHOW_USE_ITEM_LIST_VIEW {
    int item_num = 1;
    int show_type = 0;
    ITEM_TYPE item_type{};
    MarchToHurry march;   ///< what they speed up
    WorkToHurry work;     ///< … or this
    double need_num = 0;  ///< how much of it is needed: seconds, or a resource
};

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
/// A dialog that buys several of one item.
struct SHOW_BATCHBUYVIEW {
    std::string item_id;
    double item_num = 1;
};

// --- Counts of items and currencies, as answers and pushes tell them
/// What has been won.
struct AddItemNums {
    Data list;
};

/// A hero may be raised to the next rank, or the material for it has come.
struct ADD_NEW_MR_ITEM {};
struct ADD_NEW_MRIT_ITEM {};

/// An item has been used. Screens that wait for it close or go on.
struct SC_USE_ITEM {
    std::string itemId;
    Data info;  ///< what the server says of it
};
struct UPDATE_USE_ITEM_LIST_VIEW {};

/// A dialog to use an item of one kind.
struct UseItemOfType {
    int showKind = 0;
    ITEM_TYPE item_type{};
    std::function<void()> onUsed;
};

struct Bag {};
/// Where equipment is taken apart.
struct ResolveAction {};
