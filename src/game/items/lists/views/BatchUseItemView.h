#pragma once

#include "game/items/lists/ItemListMessages.h"
#include "ui/screens/UiBaseNode.h"

/// Asks how many of a held item to use. For a pack it shows how much of the resource the player would have.
class BatchUseItemView : public UiScreen<SHOW_BATCHUSEVIEW> {
    void build() override;
    void confirm(int count);
    void use(int count);
};
