#pragma once

#include "base/Scoped.h"
#include "core/player/User.h"
#include "game/shop/soulstones/SoulStoneRecords.h"
#include "ui/scenes/MgrBase.h"

/// Asks the server for the store of soul stones. A refusal is shown and changes nothing. What is bought
/// reaches the bag also when the store has been closed meanwhile.
class SoulStoneMgr : public MgrBase {
public:
    using StoreArrived = Scoped<const SoulStoneStore&>;

    void getSoulStoneStoreView(const StoreArrived& arrived) const;
    void refreshSoulStone(const StoreArrived& arrived) const;
    void buySoulStone(int slot, const Scoped<const SoulStonePurchase&>& bought) const;
};

inline constexpr Module<SoulStoneMgr> gSoulStoneMgr;
