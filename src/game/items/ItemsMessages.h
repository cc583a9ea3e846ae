#pragma once

#include "game/core/ItemTable.h"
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

/// A dialog that buys several of one item.
struct SHOW_BATCHBUYVIEW {
    std::string item_id;
    double item_num = 1;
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

/// How many of it the player has in the bag.
struct ItemCount {
    std::string id;
    using Answer = double;
};

/// A tip, see `TipsMessages.h`.
struct GemTips {
    std::string item_id;
};

struct Bag {};
/// Where equipment is taken apart.
struct ResolveAction {};

// --- For the badges
/// A piece of the lord's equipment has a free place for a gem.
struct CanInsertGem {
    using Answer = bool;
};
struct CanComposeGem {
    using Answer = bool;
};

// --- Shops for single items
/// Asks how many of it to buy for diamonds.
struct BuyItem {
    std::string id;
    int type = 0;
    std::optional<int> maxBuyNum;  ///< today
};
struct GemBuy {
    bool isShop = true;
};
