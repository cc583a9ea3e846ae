#pragma once

#include "game/items/views/ItemAmountView.h"

class TextField;

/// How many of an item to use. The count can be typed, too.
class BagResUseItemView : public ItemAmountView {
public:
    explicit BagResUseItemView(UseItemAmount item);

private:
    Range range() const override;
    void createTexts(Node& panel) override;
    void showCount(int count) override;
    void confirm(int count) override;

    std::optional<int> num_;
    TextField* field_ = nullptr;
};
