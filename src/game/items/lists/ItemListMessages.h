#pragma once

#include "core/tables/ItemTable.h"
#include "game/world/WorldMessages.h"

#include <functional>
#include <optional>
#include <string>

// The lists of fitting items behind every "+" and speed-up button, and the dialogs that ask how many.

/// A work in the city that items speed up.
struct WorkToHurry {
    static constexpr const char* trapRepair = "repair";
    static constexpr const char* trapTraining = "train";

    std::string timer_id;   ///< the named timer that counts it down; empty without one
    std::string build_idu;  ///< the slot of the building or the wall, or one of the two names above
    int queue_id = 0;       ///< of a construction; 0 for other works
};

// --- The list that most buttons open

/// The items of one kind, to use or to buy.
///
///     _GSN(SHOW_USE_ITEM_LIST_VIEW{.show_type = SHOW_USE_ITEM_LIST_VIEW::UnderResource,
///                                  .item_type = ITEM_TYPE::P_W, .need_num = 12000});
struct SHOW_USE_ITEM_LIST_VIEW {
    enum ShowType { Plain = 1, UnderCountDown = 2, UnderResource = 3 };

    int show_type = Plain;
    ITEM_TYPE item_type{};  ///< a resource stands for its packs
    MarchToHurry march;     ///< what the items speed up
    WorkToHurry work;       ///< … or this
    /// The seconds left, the action points missing, or the whole amount of a resource that is wanted.
    std::optional<double> need_num;
};
struct REMOVE_USE_ITEM_LIST_VIEW {};
struct UPDATE_USE_ITEM_LIST_VIEW {};
/// Speed-ups worth so many seconds are being used.
struct UPDATE_USE_ITEM_LIST_NEED_NUM {
    double seconds = 0;
};

/// A dialog that buys several of one item.
struct SHOW_BATCHBUYVIEW {
    std::string item_id;
    std::optional<int> item_num;  ///< the count to start with
    std::optional<int> max_num;   ///< raises the usual maximum, and never lowers it
    std::optional<double>
        need_num;  ///< as in the list; without `item_num` the count starts at what covers it
};
struct REMOVE_BATCHBUYVIEW {};

/// A dialog that uses several of one item from the bag.
struct SHOW_BATCHUSEVIEW {
    std::string item_id;
    std::optional<double> need_num;  ///< as in the list
    WorkToHurry options;             ///< for speed-ups
};
struct REMOVE_BATCHUSEVIEW {};

// --- The list for stamina, the recall, and the older barracks and research screens

/// The items of one kind. One that the bag lacks is bought and used in the same step.
struct UseItemOfType {
    enum ShowKind { Plain = 1, UnderResource = 2, UnderCountDown = 3, UnderStamina = 4 };

    int showKind = Plain;
    ITEM_TYPE item_type{};
    int requestType = 0;  ///< a `UseBuildingItem::Type`; 0 will do for a training and a construction
    WorkToHurry work;
    std::string needRes;  ///< the code of a resource that is wanted
    double needResNum = 0;
    /// Gets the march item that the player has picked. Sending it is up to who asks; the list stays open when
    /// it returns false.
    std::function<bool(const std::string& item)> onUsed;
};

/// A dialog that asks how many of an item. It sends nothing, and `chosen` hears nothing of its close button.
struct CityItemCount {
    std::string id;
    int needNum = 0;  ///< the count to start with
    std::function<void(const std::string& id, int count)> chosen;
};
struct CityBuyItems : CityItemCount {};
struct CityUseItem : CityItemCount {};
