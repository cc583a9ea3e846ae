#pragma once

#include "base/Scoped.h"
#include "core/player/User.h"
#include "game/shop/mystery/MysteryRecords.h"
#include "ui/scenes/MgrBase.h"

/// Asks the server for the mystery shop. A refusal is shown and changes nothing. What is bought reaches the
/// bag also when the shop has been closed meanwhile.
class MisteryShopMgr : public MgrBase {
public:
    using StoreArrived = Scoped<const MysteryStore&>;

    void getShopView2(const StoreArrived& arrived) const;
    void refreshStore(const StoreArrived& arrived) const;
    void buyMys(const MysteryGood& good, const Scoped<>& bought) const;
};

inline constexpr Module<MisteryShopMgr> gMisteryShopMgr;
