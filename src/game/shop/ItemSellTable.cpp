/*
 * Binds the columns of `item_sell` to the fields of ItemSellRow by name and defines the table that
 * uses them.
 */
#include "game/shop/ItemSellTable.h"

template <>
Fields<ItemSellRow> fieldsOf() {
    return {
        {"D_buy_num", &ItemSellRow::D_buy_num},
        {"D_num_limit", &ItemSellRow::D_num_limit},
        {"D_purchase", &ItemSellRow::D_purchase},
        {"G_purchase", &ItemSellRow::G_purchase},
        {"sell", &ItemSellRow::sell},
    };
}
const ConfigTable<ItemSellRow> itemSell{"item_sell"};
