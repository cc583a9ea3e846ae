#pragma once

#include "engine/nodes/Sprite.h"
#include "game/world/WorldRecords.h"

#include <memory>
#include <vector>

class MapObject;
/// Those of one look that wait for a cell.
using MapObjectPool = std::vector<std::unique_ptr<MapObject>>;

/// What stands on a cell of the world map. The tile manager lends it from cell to cell. All that its look
/// depends on is the same for the whole pool.
class MapObject : public Sprite {
public:
    explicit MapObject(Picture picture = {}) : Sprite(std::move(picture)) {}

    /// Whether it stands on the map.
    bool getIsActive() const { return parent(); }
    /// Begins to move from the start, or stops.
    void setIsActive(bool active);
    /// Leaves the map for its pool, where it costs nothing; without one it is gone for good.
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
