#pragma once

#include "engine/Geometry.h"
#include "game/camelot/avatars/MapRecords.h"

class Node;

/// What a map offers to the avatars that walk on it. Pixels are those of its actor layer.
class ActorMap {
public:
    virtual ~ActorMap() = default;

    virtual Vec2 gird2Pixel(int x, int y) const = 0;
    virtual GridPoint pixel2Gird(Vec2 pixel) const = 0;
    /// Avatars are see-through on this cell.
    virtual bool isTransparent(int x, int y) const = 0;
    /// Moves the view there, at once or over some seconds.
    virtual void lookAtPixel(Vec2 pixel, float seconds = 0) = 0;
    virtual void pushTurning(const GridPoint& point) = 0;
    virtual Node& getActorLayer() = 0;
};
