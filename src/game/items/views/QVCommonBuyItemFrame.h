#pragma once

#include "game/items/views/ItemAmountView.h"

/// Asks how many of an item to buy for diamonds, and buys them.
class QVCommonBuyItemFrame : public ItemAmountView {
public:
    explicit QVCommonBuyItemFrame(BuyItemAmount item);

private:
    ItemCountOptions countOptions() const override;
    void bindParts() override;
    void confirm(int count) override;

    BuyItemAmount item_;
};
