#pragma once

#include "game/world/map/views/TilesMgr.h"
#include "game/world/marches/views/MarchMgr.h"

/// The layers of the world map, one for each kind of thing, and who fills them.
struct MapLayers {
    TilesMgr::Layers tiles;
    MarchMgr::Layers marches;

    static MapLayers make(Node& map);
};
