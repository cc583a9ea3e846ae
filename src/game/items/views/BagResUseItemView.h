#pragma once

#include "game/items/views/ItemAmountView.h"

/// How many of an item to use. The count can be typed, too.
class BagResUseItemView : public ItemAmountView {
public:
    explicit BagResUseItemView(UseItemAmount item);

private:
    ItemCountOptions countOptions() const override;
    void bindParts() override;
    void showCount(int count) override;

    std::optional<int> num_;
};
