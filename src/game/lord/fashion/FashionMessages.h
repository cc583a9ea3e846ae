#pragma once

#include "engine/nodes/Node.h"
#include "game/lord/equip/EquipTables.h"

#include <functional>
#include <string>

struct REMOVE_LORDFASHIONVIEW {};

// --- Beside a part of the wardrobe
/// What all the lord's fashions add up to.
struct SHOW_ALLATTRVIEW {
    Weak<Node> node;
    EffectTotals allAttrData;
};
struct REMOVE_ALLATTRVIEW {};
/// One piece. The node's tag is its number.
struct SHOW_ICONFASHIONVIEW {
    Weak<Node> node;
    int numSuit = 0;  ///< how many pieces of its suit the lord owns
};
struct REMOVE_ICONFASHIONVIEW {};

/// Asks whether a piece shall be bought for what it costs.
struct FashionBuy {
    int num = 1;
    int id = 0;
    double price = 0;  ///< diamonds
    std::string id2;   ///< an item that it costs, too; none: empty
    int price2 = 0;
    std::function<void(int id, int num)> callback;  ///< the player has agreed
};
