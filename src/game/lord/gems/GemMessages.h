#pragma once

#include "base/Scope.h"

#include <functional>
#include <string>

class Node;

/// The gem dialog. It opens on the inlay tab.
struct GemTab {};
/// The dialog that sells gem boxes. `gGemMgr->openShop` minds the lord's level.
struct GemBuy {};

/// The page that raises the forging level of a piece.
struct GemForge {};
/// Asks up to which level a piece is to be forged in one go.
struct RapidForge {
    int lv = 0;                              ///< the present level
    std::function<void(int target)> chosen;  ///< not called when the dialog is only closed
};

/// A tip, see `TipsMessages.h`.
struct GemTips {
    std::string item_id;
};

/// Event: gem boxes were bought, or gems composed.
struct GEM_BUY_SUCCESS {
    Weak<Node> view;  ///< where it happened
};

// --- For the red tips
/// A piece of the lord's equipment has a free socket, whether or not he has a gem for it.
struct CanInsertGem {
    using Answer = bool;
};
struct CanComposeGem {
    using Answer = bool;
};
