#pragma once

#include "base/Data.h"

#include <vector>

/// One hero's soul stones in their store.
struct SoulStoneSlot {
    int slot = 0;  ///< the server's number, from 1
    int good = 0;  ///< a row of `stoneStoreItems`
    int left = 0;  ///< purchases until the goods change
    double price = 0;
};

struct SoulStoneStore {
    std::vector<SoulStoneSlot> slots;
    double next_ref_time = 0;
    int reset = 0;  ///< resets paid so far

    static SoulStoneStore read(const Data& info);
};

struct SoulStonePurchase {
    int can_buy_num = 0;      ///< purchases left
    double next_diamond = 0;  ///< the price of the next one
    Data item_list;           ///< what was bought: counts by items
};
