#pragma once

#include "base/Data.h"
#include "engine/nodes/Node.h"

class Label;
class TilesMgr;

/// For whoever works on the world map: what the tile manager holds, and the point that decides which cell is
/// the middle one.
class WorldDebugView : public Node {
public:
    explicit WorldDebugView(const TilesMgr& tiles);

private:
    void refresh();

    const TilesMgr& tiles_;
    Data pools_ = Data::map();  ///< how many objects each has parked
    Label *total_, *centre_, *tilesTotal_, *inView_;
};
