#pragma once

#include "base/Data.h"
#include "engine/Geometry.h"

#include <functional>
#include <map>
#include <string>

/// The choice of what to build on a free slot.
struct BuildSelect {
    std::string type;      ///< of the slot
    int pos = 0;           ///< the slot
    Vec2 lookAtPos;        ///< on the city map
    std::string build_id;  ///< is chosen already
};

// --- Of a building of the player's, by its slot
/// What it is for, and what can be done with it besides its own work.
struct BuildInfo {
    int build_idu = 0;
};
/// What its next level needs, and the way there.
struct BuildLvUpCommon {
    int build_idu = 0;
};
/// What its levels give, in a table.
struct BuildLvUpDesc {
    std::string build_id;
    int lv = 0;
};

/// The left side of a building's screen: its picture, its level and what that gives. Screens of earlier
/// features make it by `importClass`.
struct BuildingColumn {
    enum class Effects { Present, Next, None };

    std::string build_id;
    int lv = 0;
    int build_idu = 0;  ///< its slot: a field has another ground than the town
    Effects effects = Effects::Present;
};

/// The rest of the upgrade dialog: what the building's next level needs, and the way there.
struct BuildLvUpSteps {
    int build_idu = 0;
    std::function<void()> close;  ///< closes the dialog
};

/// What the producers make, as the server tells it.
struct ResThroughput {
    int build_idu = 0;                                 ///< for which it was asked
    std::map<std::string, double> vip_buff, tech_add;  ///< additions a second, by resource
};

/// The banner that stands while the player moves a building.
struct MoveBuild {
    std::string prompt = "build_prompT_M2";  ///< a text key
};

/// The ship and what it brings, as the server has told it last.
struct SHOW_SHIPVIEW {};
