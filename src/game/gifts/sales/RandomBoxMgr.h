#pragma once

#include "base/Random.h"
#include "base/Scoped.h"
#include "core/player/User.h"
#include "game/gifts/sales/SaleMgr.h"

#include <optional>
#include <set>

/// The random chests: packages for the player's super-VIP level, each of which he can buy once while the
/// server offers them.
class RandomBoxMgr : public SaleMgr {
public:
    RandomBoxMgr();

    /// Asks what is still on offer and picks one of it. The caller gets the end, on the server's clock, or
    /// nothing when the chests aren't offered any more.
    void getDataHandle(Scoped<std::optional<double>> arrived);
    /// What the player can still buy, the cheapest first.
    std::vector<SalePackage> getItemData();
    bool checkHaveBought(const std::string& key) const { return boughtChests_.contains(key); }
    bool bolCanBuyBox() { return !isOver() && !getItemData().empty(); }

    /// The position in the list that the window shows, from 1.
    int chooseId() const { return chooseId_; }
    void setChooseId(int position) { chooseId_ = position; }

private:
    int getChooseId();
    bool isLeft(const SalePackage& package) const override { return !checkHaveBought(package.key); }
    void onBought(const SalePackage& package) override;

    std::optional<int> svip_lv_;  ///< as the first look at the offer has found it; the list stays with it
    std::set<std::string> boughtChests_;
    int chooseId_ = 1;
    Random random_;
};

inline constexpr Module<RandomBoxMgr> gRandomBoxMgr;
