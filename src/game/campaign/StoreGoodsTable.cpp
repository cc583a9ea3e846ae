/*
 * Binds the columns of the `dungeon_store_item` table to the members of its row type; `item` is
 * the one column marked as required.
 */
#include "game/campaign/StoreGoodsTable.h"

template <>
Fields<StoreGoodsRow> fieldsOf() {
    using Row = StoreGoodsRow;
    return {{"item", &Row::item, required},   {"num", &Row::num},
            {"price", &Row::price},           {"limit_num", &Row::limit_num},
            {"section_id", &Row::section_id}, {"type", &Row::type}};
}

const ConfigTable<StoreGoodsRow> dungeon_store_item{"dungeon_store_item"};
