#pragma once

#include "core/player/ModuleBase.h"
#include "core/player/User.h"

#include <functional>
#include <map>
#include <string>

struct BuyItemAmount;

/// Buys items for diamonds. What has come and what it has cost is applied with the answer, before anybody is
/// called.
class ItemShop : public ModuleBase {
public:
    using Counts = std::map<std::string, int>;  ///< by item

    struct Limits {
        int step;  ///< the item is sold in multiples of this
        int most;  ///< in one purchase; 0 for an item without a price
    };
    static Limits limitsOf(const BuyItemAmount& item);
    /// The price of `count` items in whole diamonds. A price above 0 is at least 1.
    static double priceOf(const BuyItemAmount& item, int count);

    /// The player sees that it worked, or why not.
    void handleBuyItemInShop(const std::string& id, int count);
    /// Also when it was refused.
    void buyItemFormShop(const std::string& id, int count, std::function<void(bool bought)> answered);
    /// Several kinds at once. A refusal is shown; who has too few diamonds is led to where they are sold.
    void buyItemFormShopByJson(const Counts& items, std::function<void(const Counts& bought)> bought);
};

inline constexpr Module<ItemShop> gItemShop;
