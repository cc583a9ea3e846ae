#pragma once

#include "base/Scoped.h"
#include "core/player/User.h"
#include "game/gifts/sales/SaleMgr.h"

#include <optional>

/// The flash sale: one package at a discount, which the server offers a player for some hours.
class LimitSaleMgr : public SaleMgr {
public:
    LimitSaleMgr() : SaleMgr("flash") {}

    /// Asks for the end of the sale, on the server's clock. The caller gets nothing when there is no sale.
    void getDataHandle(Scoped<std::optional<double>> arrived);
    /// Nothing when this edition has no such package.
    std::optional<SalePackage> getItemData() const;

    /// False once the player has bought it. The server tells so only with the next login.
    bool bolCanBuy() const { return canBuy_ && !isOver(); }
    void setCanBuy(bool canBuy) { canBuy_ = canBuy; }

private:
    bool isLeft(const SalePackage&) const override { return canBuy_; }
    void onBought(const SalePackage& package) override;

    bool canBuy_ = true;
};

inline constexpr Module<LimitSaleMgr> gLimitSaleMgr;
