#pragma once

#include "engine/nodes/Sprite.h"
#include "game/world/WorldRecords.h"

#include <vector>

class MapObject;
/// Those of one look that wait for a cell.
using MapObjectPool = std::vector<MapObject*>;

/// What stands on a cell of the world map. A layer of the map owns it, and the tile manager lends it from
/// cell to cell. All that its look depends on is the same for the whole pool.
class MapObject : public Sprite {
public:
    explicit MapObject(Picture picture = {}) : Sprite(std::move(picture)) {}

    bool getIsActive() const { return isVisible(); }
    /// In use it is seen and moves. While it is parked it costs nothing.
    void setIsActive(bool active);
    /// Back to its pool; without one it is gone for good.
    void park();
    void setPool(MapObjectPool& pool) { pool_ = &pool; }

    /// The cell on which it stands now.
    virtual void setOptions(const MapDataStruct& cell);

protected:
    /// Begins to move, each time that it is taken.
    virtual void play() {}

private:
    MapObjectPool* pool_ = nullptr;
};
