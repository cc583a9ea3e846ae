#pragma once

#include "game/shop/daily/views/DailyPage.h"

/// The goods of the day on the last page of the diamond shop.
class DailyShopNode : public DailyPage {
public:
    DailyShopNode() : DailyPage("dailyShopNode.layout") { showGoods(); }

private:
    PurchaseTerms termsOf(const DailyOffer& offer) const override;
    void buy(const DailyOffer& offer) override;
    void refreshStore() override;
    void topUp() override;
    void tapped() override;
};
