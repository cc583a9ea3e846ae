#pragma once

#include "core/tables/ConfigTable.h"

#include <optional>
#include <string>

/// What a slot of the soul-stone store may hold.
struct StoneStoreItemRow {
    std::string item;  ///< a hero's soul stone
    int quality = 0;   ///< the server's price goes by it
};
extern const ConfigTable<StoneStoreItemRow> stoneStoreItems;

namespace f_stonestore_general {

/// The soul stones that a slot's purchase of this number gives, from 1; 0 when there is no such purchase.
int getBuyNum(int purchase);
/// Purchases of one slot.
int getMaxTimes();

}  // namespace f_stonestore_general

/// Diamonds for the reset of this number, from 1; nothing after the last one.
std::optional<double> soulStoneResetPrice(int reset);
