#pragma once

#include "base/Data.h"
#include "core/tables/Cost.h"

#include <initializer_list>
#include <string>
#include <string_view>
#include <vector>

/// What a battle or a sweep has dropped, split for the bag and the screens.
struct DropItems {
    struct Item {
        std::string id;
        double num = 0;
        int sort = 0;  ///< the item table's; 0 for a code without a row
    };
    std::vector<Item> item;  ///< by `sort`
    Amounts<double> lord;    ///< the excluded codes
};

/// Gold and the lord's experience are usually excluded, because they reach the player outside the bag.
DropItems filterDropItems(const Amounts<double>& drops,
                          std::initializer_list<std::string_view> excluded = {"G", "lord_exp"});

/// From the server's counts by code.
Amounts<double> readDrops(const Data& counts);
/// Puts drops into the bag, for the answers that leave this to the client.
void updateObtainItems(const Amounts<double>& drops);
