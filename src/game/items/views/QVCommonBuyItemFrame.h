#pragma once

#include "game/items/views/ItemAmountView.h"

/// How many of an item to buy for diamonds.
class QVCommonBuyItemFrame : public ItemAmountView {
public:
    explicit QVCommonBuyItemFrame(BuyItemAmount item);

private:
    Range range() const override;
    void createTexts(Node& panel) override;
    void showCount(int count) override;
    void confirm(int count) override;
    double priceOf(int count) const;

    BuyItemAmount item_;
    Label *price_ = nullptr, *number_ = nullptr;
};
