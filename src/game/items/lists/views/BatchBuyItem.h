#pragma once

#include "game/items/lists/ItemListMessages.h"
#include "ui/screens/UiBaseNode.h"

/// Asks how many of an item to buy for diamonds, and closes as soon as the request is sent.
class BatchBuyItem : public UiScreen<SHOW_BATCHBUYVIEW> {
    void build() override;
    double priceOf(int count) const;
    void buy(int count);
};
