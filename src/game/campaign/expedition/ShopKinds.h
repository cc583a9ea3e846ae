/*
 * Holds one constant row for each coin store, so that shared code can serve all three and take
 * their differences from the row. `shopKind` finds the row by the enum's value. The battlefield's
 * row shares the goods table and refresh prices of the expedition's, but has its own coin and
 * server actions.
 */
#pragma once

#include "game/campaign/expedition/ExpeditionShopMessages.h"
#include "game/campaign/expedition/ExpeditionTables.h"
#include "game/campaign/tower/TowerTables.h"

/// All that tells one coin store from another.
struct ShopKind {
    const char *viewShop, *buyItem, *resetShop;  ///< the server's actions
    const char* coinsField;                      ///< of the view's answer; null where that tells no coins
    // The battlefield's row alone turns this off; the others rely on the default.
    bool opensScreen = true;
    const char *title, *resetPrompt, *tooFewCoins;  ///< text keys
    const char* coin;                               ///< an item
    const char* coinIcon;
    // The address of a table defined elsewhere is a constant, which lets the rows be constexpr
    // although the table's contents are not.
    const ConfigTable<StoreGoodsRow>* goods;
    // A function and not a list, because the prices come from config tables that are read at run
    // time.
    std::vector<int> (*getStoreRefreshPrice)();
};

/// In the order of `ShOPTYPE`.
inline constexpr ShopKind shopKinds[] = {
    {.viewShop = "AttackExpeditionAction.viewShop",
     .buyItem = "AttackExpeditionAction.buyItem",
     .resetShop = "AttackExpeditionAction.resetShop",
     .coinsField = nullptr,
     .title = "Expedition_Shop",
     .resetPrompt = "Expedition_tips7",
     .tooFewCoins = "Expedition_tips12",
     .coin = "EPG",
     .coinIcon = "Expedition_Coin.png",
     .goods = &expedition_store_item,
     .getStoreRefreshPrice = expedition_general::getStoreRefreshPrice},
    {.viewShop = "DnfAction.viewShop",
     .buyItem = "DnfAction.buyItem",
     .resetShop = "DnfAction.resetShop",
     .coinsField = "score",
     .title = "word_exchangeC",
     .resetPrompt = "dungeons_tips49",
     .tooFewCoins = "dungeons_tips42",
     .coin = "DSC",
     .coinIcon = "DungeonPoint.png",
     .goods = &dungeon_store_item,
     .getStoreRefreshPrice = dungeon_chanllenge::getStoreRefreshPrice},
    {.viewShop = "GroupResAction.viewShop",
     .buyItem = "GroupResAction.buyItem",
     .resetShop = "GroupResAction.resetShop",
     .coinsField = "war_gold",
     .opensScreen = false,
     .title = "word_BattlefieldStore",
     .resetPrompt = "BattlefieldStore_tips1",
     .tooFewCoins = "msg_code_809",
     .coin = "UWC",
     .coinIcon = "Expedition_Coin.png",
     .goods = &expedition_store_item,
     .getStoreRefreshPrice = expedition_general::getStoreRefreshPrice},
};

// The value is used as an index without a check: UNIONWAR is 2 and so takes the third row. A new
// kind needs its row at the same place.
constexpr const ShopKind& shopKind(ShOPTYPE kind) { return shopKinds[static_cast<int>(kind)]; }
