#pragma once

#include "base/Words.h"

#include <string>

struct MarchQueueDataStruct;

/// What the player can do with one of the own marches.
struct MarchOrders {
    bool inspect = true;
    bool accelerate = false;
    bool goTo = false;
    bool recall = false;  ///< on its way out, which takes an item
    bool back = false;    ///< from where it stays
    bool dismiss = false;
};

/// Describes the player's marches for lists.
struct MarchQueueInfoMgr {
    struct Title {
        Finished title;    ///< what the march does
        Finished target;   ///< the name of where it goes, if that has one, and its coordinates
        std::string icon;  ///< a frame of the sheet "marchIcon"; empty for a type without one
    };
    static Title getMarchInfoTitle(const MarchQueueDataStruct& march);
    static MarchOrders getOrders(const MarchQueueDataStruct& march);
};
