#pragma once

#include "core/tables/ConfigTable.h"

#include <string>

/// What the alchemist makes of an item, which is the key.
struct AlchemyRow {
    double change_time = 0;  ///< seconds
};
extern const ConfigTable<AlchemyRow> alchemyItems;

/// 0, with a line in the log, for an item that the alchemist doesn't know.
double getChangeTimeById(const std::string& item);
