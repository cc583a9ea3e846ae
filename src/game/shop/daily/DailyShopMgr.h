#pragma once

#include "base/Signal.h"
#include "game/shop/ShopActions.h"
#include "game/shop/ShopTables.h"
#include "ui/scenes/MgrBase.h"

#include <optional>
#include <vector>

/// A good of the day for one of its two prices.
struct DailyOffer {
    int id = 0;  ///< row of `dailyShop`
    int buy_type = Daily_Shop_Buy::Diamonds;
    int place = 0;  ///< of the good, from 0
    bool isSold = false;

    const DailyShopRow& good() const { return dailyShop[id]; }
    const Amounts<double>& price() const { return good().type_price[buy_type - 1]; }
    /// Percent of the full price.
    double discount() const;
};

/// The goods of the day, which two screens sell: the first page of the store window asks here, the last one
/// of the diamond shop through `HShopProxy`.
class DailyShopMgr : public MgrBase {
public:
    /// Nothing before the first answer.
    const std::optional<DailyShop>& shop() const { return shop_; }
    /// Without goods that the table lacks.
    std::vector<DailyOffer> offers() const;
    int refreshesLeft() const;
    Signal<> changed;

    void getShopView();
    void buyMys(const DailyOffer& offer);
    void refreshStore();

    // --- Answers, whoever has asked
    void take(const DailyShop& shop);
    /// Puts the goods into the bag, takes the coins out of it and marks the offer as sold.
    void takePurchase(const Reply<Daily_Shop_Buy>& reply);

private:
    std::optional<DailyShop> shop_;
    Scope scope_;
};

inline constexpr Module<DailyShopMgr> gDailyShopMgr;
