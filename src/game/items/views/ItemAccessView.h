/*
 * Shows one item, its count in the bag and the ways to get it, for a request that stays the same
 * while the dialog lives.
 */
#pragma once

#include "game/items/ItemAccessMessages.h"
#include "ui/dialogs/QVCommonFrame.h"

/// See `ItemAccess`.
class ItemAccessView : public QVCommonFrame {
public:
    explicit ItemAccessView(ItemAccess access);

    void onClose() override;

protected:
    void createBase() override;

private:
    void createItem();
    void followCount(Label& line);
    void setScrollList();

    const ItemAccess access_;
};
