#pragma once

#include "game/items/lists/views/ItemOfferRow.h"

struct SHOW_USE_ITEM_LIST_VIEW;

/// A row of `UseItemListView`. Its button leads to a batch dialog, or uses a city buff or a march speed-up at
/// once.
class UseItemCell : public ItemOfferRow {
public:
    /// `options` are the list's own, whose need goes on falling; they outlive the row.
    UseItemCell(const std::string& id, const SHOW_USE_ITEM_LIST_VIEW& options);
};
