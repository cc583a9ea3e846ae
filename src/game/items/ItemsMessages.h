#pragma once

#include "game/core/ItemTable.h"
#include "game/world/WorldMessages.h"

#include <functional>
#include <string>

/// The items of one kind, to use or to buy.
struct SHOW_USE_ITEM_LIST_VIEW {
    int item_num = 1;
    int show_type = 0;
    ITEM_TYPE item_type{};
    MarchToHurry march;  ///< what they speed up
};

/// Into the bag.
struct AddItem {
    std::string id;
    double count = 0;
};

/// A dialog to use an item of one kind.
struct UseItemOfType {
    int showKind = 0;
    ITEM_TYPE item_type{};
    std::function<void()> onUsed;
};
