#pragma once

#include "core/tables/ConfigTable.h"

#include <string>
#include <vector>

/// A shop that takes a coin of its own, as the directory of these shops describes it.
struct ExchangeRow {
    int open = 0;             ///< 1: listed
    std::string entrance_id;  ///< the function that opens it; see `functions`
    std::string panel_key;    ///< the text key of its name
    std::string describe_key;
    std::vector<std::string> reward;     ///< items that it may offer
    std::vector<std::string> coin_type;  ///< one or two
};

/// A row by its key, "ARENASTORE", "UNIONSTORE" or "DUNGEONSTORE".
struct ListedShop {
    std::string key;
    ExchangeRow row;
};
/// Those that are listed, by the lord level that opens them.
std::vector<ListedShop> listedShops();
