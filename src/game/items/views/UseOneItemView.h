#pragma once

#include "game/items/ItemsMessages.h"
#include "ui/screens/UiBaseNode.h"

/// Confirms the use of a fixed number of one item from a feature's own screen, and names the price of those
/// that the bag lacks.
class UseOneItemView : public UiScreen<SHOW_USE_ONE_ITEM_VIEW> {
    void build() override;
    void use();
    double missing() const;
};
