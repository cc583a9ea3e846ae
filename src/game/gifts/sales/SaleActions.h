#pragma once

#include "base/Data.h"

#include <optional>
#include <set>
#include <string>

/// The login's request again, for what it tells of the two sales alone.
struct ViewSales {
    static constexpr auto action = "IndexAction.run";
    struct Answer {
        /// When the flash sale ends, on the server's clock; nothing while there is none.
        std::optional<double> flashSaleEnd;
        /// The same of the random chests.
        std::optional<double> chestsEnd;
        /// The rows of the chests that the player has bought; nothing when the server doesn't tell.
        std::optional<std::set<std::string>> boughtChests;
    };
    static Answer read(const Data& info);
};

/// From the `box_list` of the chests' record.
std::optional<std::set<std::string>> readBoughtChests(const Data& record);
