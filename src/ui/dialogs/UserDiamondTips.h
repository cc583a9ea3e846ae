#pragma once

#include "base/Scope.h"
#include "base/Words.h"

#include <functional>
#include <string>

class QVMsgBox;

struct DiamondSpending {
    double price = 0;
    Words text = "castle_diamondAcceleration";
    std::string promptKey;       ///< by which the player may choose not to be asked again
    bool canBeSilenced = true;   ///< offers that choice
    std::string currency = "D";  ///< an item may stand in for diamonds
    Words okText;                ///< in place of the price
};

/// Asks the player for diamonds and then does what they pay for. It happens at once when he doesn't want to
/// be asked; who has too few is led to where they are sold.
///
///     spendDiamonds(scope(), {.price = 100, .text = _T("word_uI", 100), .promptKey = "build_upgrade_immed"},
///                   [this] { finish(); });
///
/// Nothing comes back when the player isn't asked.
QVMsgBox* spendDiamonds(const Scope& owner, const DiamondSpending& spending, std::function<void()> spend);

/// Whether he has them. Otherwise he may buy some; `onWay` hears that he goes there.
bool hasDiamonds(const Scope& owner, double price, std::function<void()> onWay = {});
