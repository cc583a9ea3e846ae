#pragma once

#include "core/tables/ItemTable.h"

#include <compare>
#include <string>

/// The bag's tabs count from 1 and are the values of `pack` in the item table. The last one holds the rest.
inline constexpr int lastBagTab = 5;

/// What one cell of the bag shows: all of one item, or one piece of the lord's equipment.
struct BagEntry {
    std::string id;   ///< the item; empty for no entry
    std::string idu;  ///< of a piece; empty for all others

    bool isPiece() const { return !idu.empty(); }
    explicit operator bool() const { return !id.empty(); }
    auto operator<=>(const BagEntry&) const = default;

    /// The last tab also shows the items that can be sold.
    bool isInTab(const ItemRow& row, int tab) const {
        return row.pack == tab || (tab == lastBagTab && !isPiece() && row.sell > 0);
    }
};
