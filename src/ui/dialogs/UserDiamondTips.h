#pragma once

#include "base/Scope.h"
#include "base/Words.h"

#include <functional>
#include <string>

class QVMsgBox;

struct DiamondSpending {
    double price = 0;
    Words text = "castle_diamondAcceleration";
    std::string promptKey;       ///< the key under which "don't ask again" is remembered
    bool canBeSilenced = true;   ///< offers "don't ask again"
    std::string currency = "D";  ///< an item may stand in for diamonds
    Words okText;                ///< the button's caption instead of the price
    bool isOfToday = false;      ///< the price or what it buys is one of this day; see `MsgBoxOptions`
};

/// Asks the player to confirm a price, then calls `spend`; at once if the player chose "don't ask again". A
/// player with too few diamonds is offered the shop.
///
///     spendDiamonds(scope(), {.price = 100, .text = _T("word_uI", 100), .promptKey = "build_upgrade_immed"},
///                   [this] { finish(); });
///
/// Returns the message box, or null if none is shown.
QVMsgBox* spendDiamonds(const Scope& owner, const DiamondSpending& spending, std::function<void()> spend);

/// Whether the player has this many diamonds. If not, offers the shop, and calls `onWay` if the player
/// accepts.
bool hasDiamonds(const Scope& owner, double price, std::function<void()> onWay = {});
