#pragma once

#include "base/Scoped.h"
#include "core/player/User.h"
#include "game/shop/mystery/MysteryRecords.h"
#include "game/shop/soulstones/SoulStoneRecords.h"
#include "ui/scenes/MgrBase.h"

/// Asks the server for the mystery shop and for the store of soul stones. A refusal is shown and changes
/// nothing. What is bought reaches the bag also when the shop has been closed meanwhile.
class MisteryShopMgr : public MgrBase {
public:
    using StoreArrived = Scoped<const MysteryStore&>;
    using SoulStonesArrived = Scoped<const SoulStoneStore&>;

    // --- The mystery shop
    void getShopView2(const StoreArrived& arrived) const;
    void refreshStore(const StoreArrived& arrived) const;
    void buyMys(const MysteryGood& good, const Scoped<>& bought) const;

    // --- Soul stones
    void getSoulStoneStoreView(const SoulStonesArrived& arrived) const;
    void refreshSoulStone(const SoulStonesArrived& arrived) const;
    void buySoulStone(int slot, const Scoped<const SoulStonePurchase&>& bought) const;
};

inline constexpr Module<MisteryShopMgr> gMisteryShopMgr;
