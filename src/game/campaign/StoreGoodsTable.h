#pragma once

#include "core/tables/ConfigTable.h"

#include <string>

/// One good of a store. Its key, from 1, is the id by which the server names it.
struct StoreGoodsRow {
    std::string item;
    int num = 0;
    int price = 0;  ///< in the store's coins
    int limit_num = 0;
    int section_id = 0;  ///< the band of lord levels in which it is offered
    int type = 0;        ///< the group from which the server draws it
};

extern const ConfigTable<StoreGoodsRow> dungeon_store_item;
