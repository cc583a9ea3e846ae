#pragma once

#include "game/items/ItemAmountMessages.h"

#include <string>

/// The window of the running theme event.
struct ThemeActivity {};
/// What an egg may hold: 1 the normal one, 2 the golden one.
struct EggPrizes {
    int type = 1;
};
/// How many boxes to buy for diamonds.
struct BuyMountBox {
    int item_key = 1;  ///< the box's place in its table
    std::string id;
    double num = 1;  ///< items in one box
    double price = 0;
    int maxBuyNum = 99;
    ItemAmountChosen done;  ///< hears when the dialog closes
};
