#pragma once

#include "net/http/GameNetwork.h"

#include <map>
#include <optional>
#include <string>
#include <vector>

/// A present count.
struct SyncItem {
    std::string itemId;
    double num = 0;
};

/// An item used, or several of a kind, from the lists behind the city's buttons. `ItemUse.cpp` has the bag's
/// own.
struct Use_All_Item {
    static constexpr HttpProxyCode action{"Use_All_Item"};
    std::string itemId;
    int itemNum = 1;
    int isDiamond = 1;  ///< 2: those that are missing are bought

    // --- What it speeds up
    std::optional<std::string> object;    ///< the building, or "repair" or "train" on the city wall
    std::optional<std::string> queue;     ///< the build queue
    std::optional<std::string> timer_id;  ///< the count-down of this device
    Data fields() const;

    struct Answer {
        std::vector<SyncItem> syncItem;
        std::optional<double> endTime;  ///< of what was sped up
        Data info;
    };
    static Answer read(const Data& info);
};

/// A work in the city sped up.
struct Build_Use_Item {
    static constexpr HttpProxyCode action{"Build_Use_Item"};
    std::string build_idu;
    std::string item_id;
    int num_item = 0;
    std::string queue;
    std::optional<std::string> timer_id;
    Data fields() const;

    struct Answer {
        std::optional<double> end_time;
    };
};

struct Buy_Item_By_Diamond {
    static constexpr HttpProxyCode action{"Buy_Item_By_Diamond"};
    std::string item_id;
    int item_num = 1;
    Data fields() const { return Data::map({{"item_id", item_id}, {"item_num", item_num}}); }
    struct Answer {};
};

struct Request_Bag_Item {
    static constexpr HttpProxyCode action{"Request_Bag_Item"};
    struct Answer {
        std::vector<SyncItem> item_list;
    };
    static Answer read(const Data& info);
};

struct Update_Money {
    static constexpr HttpProxyCode action{"Update_Money"};
    struct Answer {};
};

using ItemCounts = std::map<std::string, int>;  ///< by item
/// As the JSON text in which a request names several items.
std::string writeCounts(const ItemCounts& counts);

/// From counts by their codes.
std::vector<SyncItem> readCounts(const Data& counts);
std::vector<SyncItem> readSyncItems(const Data& list);
