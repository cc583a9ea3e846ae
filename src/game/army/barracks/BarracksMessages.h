#pragma once

#include "base/Data.h"

#include <string>
#include <vector>

struct SHOW_BARRACKSVIEW {
    int build_idu = 0;
};
struct REMOVE_BARRACKSVIEW {};

/// How many of a kind stand ready: neither hurt nor on a march.
struct UsableSoldiers {
    using Answer = int;
    std::string soldier_id;
};

/// What the barracks train now.
struct TrainingSoldiers {
    struct Training {
        std::string id;   ///< of the soldier
        double time = 0;  ///< seconds left
    };
    using Answer = std::vector<Training>;
};

// --- Orders to the barracks in the city
struct BeginTraining {
    int build_idu = 0;
    std::string soldier_id;
    int num = 0;
    double seconds = 0;  ///< 0: they walk out at once
};
struct EndTraining {
    int build_idu = 0;
    std::string soldier_id;
};
/// The server counts the soldiers anew.
struct RequestSoldierInfo {};
/// Counts of soldiers by their kinds, from answers about other things.
struct TakeSoldiers {
    Data soldier_list;
};

// --- For screens: other counts than before
struct UPDATE_SOLDIER_DATA {};
struct UPDATE_SOLDIERINFOVIEW {};

/// The overview of all soldiers.
struct ArmyCount {};
struct Barracks {
    int build_idu = 0;
};

/// An item has moved the end of a training. Ignored when the building trains nobody.
struct HurryBarracks {
    std::string build_idu;
    double end_time = 0;
};
