#pragma once

#include "game/items/views/ItemAmountView.h"

/// How many of an item to sell for gold.
class QVCommonBatchUseItemFrame : public ItemAmountView {
public:
    explicit QVCommonBatchUseItemFrame(SellItemAmount item);

private:
    ItemCountOptions countOptions() const override;
    void bindParts() override;
    void showCount(int count) override;

    int held_;
};
