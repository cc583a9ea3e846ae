#pragma once

#include "core/tables/ConfigTable.h"

/// For how much an item is bought and sold.
struct ItemSellRow {
    int D_buy_num = 1;      ///< bought by so many
    int D_num_limit = 0;    ///< and at most so many at once
    double D_purchase = 0;  ///< diamonds for one
    double G_purchase = 0;  ///< gold for one
    double sell = 0;        ///< gold that one brings
};
extern const ConfigTable<ItemSellRow> itemSell;
