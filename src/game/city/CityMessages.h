#pragma once

#include "base/Data.h"
#include "core/player/PlayerMessages.h"
#include "engine/Geometry.h"

#include <functional>
#include <map>
#include <optional>
#include <set>
#include <string>

// What the city manager answers and does for others, in every scene. Buildings go by their slot, which is
// the `build_idu` of the server, or by their id: "B1" is the castle, on slot 1.

// --- What stands there. Until an upgrade ends, a building has the level that it is leaving.
/// The server's record of the whole city. After a battle the next way into the city does without asking.
struct TakeMainCity {
    Data city_info;
    double time = 0;
    bool afterBattle = false;
};
/// There is no newer record than the known one.
struct KeepMainCity {};

// --- Events. A building has been finished, or has its next level.
struct BUILDING_BUILD {
    int build_idu = 0;
    std::string build_id;
    int build_lv = 0;
};
struct BUILDING_LVUP {
    int build_idu = 0;
    std::string build_id;
    int build_lv = 0;
};

/// Items of the bag hurry a work, or strengthen the city. What the bag lacks is bought.
struct UseBuildingItem {
    enum Type { Construction = 1, Training = 2, CityBuff = 4, Research = 7 };

    std::string item_id;
    int num_item = 1;
    int type = 0;          ///< a `Type`
    std::string timer_id;  ///< counts the work down; none for the city
    int build_idu = 0;
    int queue_id = 0;  ///< of a construction
};

// --- Ends of what takes its time, on the server's clock
/// Of the works in the building queues, by the queue's number.
struct BuildQueueEnds {
    using Answer = std::map<int, double>;
};
/// Of the diamond factory's work; 0 when it rests.
struct DiamondFactoryEnd {
    using Answer = double;
};

// --- Ways into the city
/// The camera goes to a building, or to a free slot for one that the player has not built yet.
struct OpenBuildSelectView {
    std::string building;              ///< "B19", or a slot
    std::function<void(int)> onFound;  ///< gets the slot of a building that stands; a free one is built on
    bool arrowOnly = false;            ///< only points there
    std::optional<int> castleLv;
};
/// To a building that stands and is still lower than this level. False when there is none.
struct LeadToBuilding {
    using Answer = bool;
    std::string build_id;
    int belowLv = 999;
    /// Opens its buttons, unless somebody works on it; otherwise an arrow points there.
    bool selects = false;
    std::function<void(int)> onFound;  ///< gets the slot, and nothing else happens there
};
/// To a free slot, where the building is chosen already.
struct LeadToFreePlace {
    std::string build_id;
    std::function<void()> done;
};
/// The camera alone: to a slot, or to a building of this id, else to a free slot for one.
struct LookAtPlace {
    int slot = 0;
    std::string build_id;
    float duration = 0.5f;  ///< seconds
    std::function<void()> done;
    std::optional<float> scale;
    Vec2 offset;  ///< on the map
};

// --- For the badges
/// Ends of the city's buffs on the server's clock, by their items.
struct CityBuffEnds {
    using Answer = std::map<std::string, double>;
};
/// Items of buffs that the main screen doesn't count.
struct UncountedBuffs {
    using Answer = std::set<std::string>;
};

// --- What the player gets after his city was taken
struct SHOW_BROKEN_CITY_COMPENSATE_VIEW {};
struct REMOVE_BROKEN_CITY_COMPENSATE_VIEW {};
/// It has come.
struct SC_BROKEN_CITY_COMPENSATE_DATA {};

/// The next way into the city asks for everything.
struct ForgetMainCity {};
