#pragma once

#include <functional>
#include <string>

/// Asks how many purchases of a good the player wants; it begins with all that are left.
struct ArenaExchange {
    std::string moneyIcon = "guild_glory_small_img.png";
    std::string id;   ///< the item
    int price = 0;    ///< points for a purchase
    int itemNum = 1;  ///< units that it brings
    int num = 0;      ///< purchases left
    std::function<void(int count)> done;
};
