#pragma once

#include "core/player/User.h"
#include "core/tables/Cost.h"
#include "game/campaign/expedition/CoinShop.h"
#include "game/campaign/expedition/ExpeditionRecords.h"
#include "ui/scenes/MgrBase.h"

/// The ancient expedition, and the coin stores of expedition, tower and battlefield. A refusal is shown and
/// changes nothing.
class ExpeditionMgr : public MgrBase {
public:
    // --- The stores
    CoinShop& shop(ShOPTYPE kind) { return shops_[static_cast<int>(kind)]; }
    /// Fetches a store, and opens its screen if it has one.
    void requestShowExpeditionShop(ShOPTYPE kind);

    // --- The ancient expedition
    /// Nothing is beaten until the server has sent it.
    const AncientEpViewData& getAncientEpViewData() const { return viewData_; }
    Signal<> changed;
    static const Amounts<double>& getAncientStageRwdInfo(int stage);

    void requestAncientViewData(Scoped<> arrived = {});
    /// Opens the box that waits, which is that of `stage`, and shows what it has given.
    void requestOpenAncientRwdBox(int stage);
    /// Adds to the pool, for diamonds.
    void buySoldiers(int count, Scoped<> bought);
    /// A win passes the stage after `index`, or the next one. The map needs no such call: it always reloads.
    void handleAttackAEpCallback(const Data& info, std::optional<int> index = {});
    /// Hands the pool and the heroes' state to the formation, if that has been fetched, and takes the fallen
    /// heroes off their places.
    void refreshFormation() const;

private:
    CoinShop shops_[3]{CoinShop(ShOPTYPE::EXPEDITION), CoinShop(ShOPTYPE::DUNGEON),
                       CoinShop(ShOPTYPE::UNIONWAR)};
    AncientEpViewData viewData_;
    bool hasViewData_ = false;
};

inline constexpr Module<ExpeditionMgr> gExpeditionMgr;
