#pragma once

/// The three stores that share one screen.
enum class ShOPTYPE {
    EXPEDITION,
    DUNGEON,   ///< the tower's
    UNIONWAR,  ///< the battlefield's, for which no screen opens
};

/// The screen itself, which the manager opens once the goods are there.
struct ExpeditionShopScreen {
    ShOPTYPE kind = ShOPTYPE::DUNGEON;
};
