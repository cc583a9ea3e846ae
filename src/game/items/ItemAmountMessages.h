#pragma once

#include <functional>
#include <optional>
#include <string>

// Dialogs in which the player says how many of an item:
//
//     gSceneMgr->getScene().openView(UseItemAmount{.id = "EXPH3", .done = [](std::optional<int> count) { …
//     }});

/// Gets the count, or nothing when the player closes the dialog.
using ItemAmountChosen = std::function<void(std::optional<int> count)>;

/// Of those that the player has.
struct UseItemAmount {
    std::string id;
    std::optional<int> num;  ///< at most so many
    ItemAmountChosen done;
};

/// Buys them, too; `done` only hears when the player closes the dialog.
struct BuyItemAmount {
    std::string id;
    std::optional<int> maxBuyNum;  ///< none: as many as the shop sells at once
    std::optional<double> value;   ///< diamonds for one; none: the shop's price
    bool isDaily = false;          ///< the limit is one for each day
    ItemAmountChosen done;
};

/// For gold. Selling is up to who asks.
struct SellItemAmount {
    std::string id;
    int num = 0;  ///< that the player has
    ItemAmountChosen done;
};
