#pragma once

#include "base/Scoped.h"
#include "base/Signal.h"
#include "core/player/User.h"
#include "game/cityfunctions/factory/FactoryRecords.h"
#include "ui/scenes/MgrBase.h"

#include <map>
#include <set>
#include <string>

/// The diamond factory, which turns materials into diamonds; friends send each other the materials as gifts.
///
/// Callbacks are called on success only.
class DiamondFactoryMgr : public MgrBase {
public:
    /// Runs until the end of a composition, in every scene.
    static constexpr const char* TIMER_ID_COMPOSITE = "DIAMOND_COMPOSITE_TIMER_ID";

    void init() override;
    void onLogin(const LoginData& login, Done done) override;

    /// After every change of the lists or the composition, and when a composition ends.
    Signal<> changed;

    const std::map<std::string, int>& getMaterialList() const { return materialList_; }
    const std::map<std::string, FactoryGift>& getGiftList() const { return giftList_; }
    /// Those who may be sent a gift now.
    const FactoryFriends& getFriendList() const { return friendList_; }
    const Composition& getCompositionTime() const { return compositionTime_; }

    int countOf(const std::string& material) const;
    bool hasMaterialsFor(int recipe) const;
    /// The composition has ended, and its diamonds have not been collected.
    bool hasDiamondsWaiting() const;
    bool mayReceiveGifts() const;

    void updateData(Scoped<> stored = {});
    /// `begun` is called when the new composition has been stored.
    void compositionDiamond(int recipe, Scoped<> begun);
    /// Adds the diamonds to the player's and shows them.
    void getCompositionDiamond(Scoped<> collected);
    /// Receives one gift and shows what it held.
    void getGift();
    /// Ids that the friend list lacks are left out. The others leave it.
    void sentGiftTo(const std::set<std::string>& friends, Scoped<> sent);

private:
    void takeComposition(const Composition& composition);
    void registerGiftStatus();

    std::map<std::string, int> materialList_;
    std::map<std::string, FactoryGift> giftList_;
    FactoryFriends friendList_;
    Composition compositionTime_;
};

inline constexpr Module<DiamondFactoryMgr> gDiamondFactoryMgr;
