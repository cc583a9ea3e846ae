#pragma once

#include "game/world/map/views/objects/MapObject.h"

/// A picture of the map's tilesets, with its lower left corner on that of the cell: land, castles, camps and
/// fields.
class TileSprite : public MapObject {
public:
    explicit TileSprite(int tile);
};
