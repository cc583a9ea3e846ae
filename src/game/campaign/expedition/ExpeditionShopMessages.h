#pragma once

/// The three stores that share one screen. The names are those of the server.
enum class ShOPTYPE {
    EXPEDITION,
    DUNGEON,   ///< the tower's
    UNIONWAR,  ///< the battlefield's, which has no screen
};

/// Fetches a store's goods and opens its screen: `tell(ShowExpeditionShop{ShOPTYPE::DUNGEON})`.
struct ShowExpeditionShop {
    ShOPTYPE kind = ShOPTYPE::DUNGEON;
};
