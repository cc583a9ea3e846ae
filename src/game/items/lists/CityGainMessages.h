#pragma once

#include <map>
#include <optional>
#include <string>

/// When the buff of an item of the type `SG` runs, on the server's clock.
struct GainTimes {
    std::optional<double> start_time, end_time;
};

/// The older screen of those items.
struct MainBuildingGain {
    std::map<std::string, GainTimes> gain_list;  ///< by item
    std::string firstIndex;                      ///< the item that is highlighted and brought to the top
};

/// For that screen: the server has begun or lengthened a buff. The bag is up to date by then.
struct GainBegan {
    std::string item_id;
    GainTimes times;
};
