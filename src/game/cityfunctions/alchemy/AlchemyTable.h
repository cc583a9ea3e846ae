#pragma once

#include "core/tables/ConfigTable.h"

/// What the alchemist makes of an item, which is the key.
struct AlchemyRow {
    double change_time = 0;  ///< seconds
};
extern const ConfigTable<AlchemyRow> alchemyItems;
