#pragma once

#include "core/tables/ConfigTable.h"
#include "engine/Geometry.h"

#include <string>

/// A place for one building on the city map: `buildingPositions[45].type`.
struct BuildingPosRow {
    std::string type;      ///< the kind of building that may stand there
    std::string build_id;  ///< only where no other one may
    int unlock_b1_lv = 0;  ///< the castle level that opens it
    Vec2 pos;              ///< bottom middle, from the map's top left, y downwards

    /// It is kept for later editions of the game.
    bool neverOpens() const { return unlock_b1_lv == 99; }
};

extern const ConfigTable<BuildingPosRow> buildingPositions;
