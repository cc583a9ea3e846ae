#pragma once

#include "engine/nodes/Node.h"
#include "game/world/WorldRecords.h"

#include <map>
#include <optional>
#include <string>

/// All that stands on the cells in view: the tiles of the land, and castles, fields, monsters and wonders
/// with their signs. What leaves the view is parked for the next cell that needs its like. It belongs to the
/// map.
class TilesMgr {
public:
    /// The map's layers by the name of a tileset or of a kind of object: "castle", "BS01", "Fire".
    using Layers = std::map<std::string, Node*, std::less<>>;

    explicit TilesMgr(Layers layers) : layers_(std::move(layers)) {}

    MeshId getCenterMeshId() const { return centre_; }
    void setCenterMeshId(MeshId centre) { centre_ = centre; }

    void addTilesMeshToView(MeshId) {}
    void removeTilesMeshInView(MeshId) {}

    /// The server has changed one cell.
    struct Change {
        MeshId meshId;
        bool isRemove = false;
    };
    /// Draws the cells anew that the server has told of; without a change, all those in view.
    void refershTerrainByServiceData(std::optional<Change>) {}
    /// Works on the queue of cells that wait to be drawn.
    void updateRefersh(float) {}

    /// The ground there; nothing when the cell is not in view.
    Node* getTileInViewByMeshId(MeshId) const { return nullptr; }
    Node* getCenterTile() const { return getTileInViewByMeshId(centre_); }
    /// Plays where a city has come or gone.
    void getDeliveryEffect(MeshId) {}

private:
    Layers layers_;
    MeshId centre_;
};
