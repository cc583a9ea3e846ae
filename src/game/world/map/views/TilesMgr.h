#pragma once

#include "game/world/map/views/objects/CellObjects.h"

#include <map>
#include <optional>
#include <string>
#include <unordered_map>
#include <vector>

class TileSprite;

/// All that stands on the cells in view: the tiles of the land, and castles, fields, monsters and wonders
/// with their signs. What leaves the view is parked for the next cell that needs its like. It belongs to the
/// map.
class TilesMgr {
public:
    /// The map's layers by the name of a tileset or of a kind of object: "castle", "BS01", "Fire".
    using Layers = ObjectPools::Layers;

    explicit TilesMgr(Layers layers) : pools_(std::move(layers)) {}

    MeshId getCenterMeshId() const { return centre_; }
    void setCenterMeshId(MeshId centre) { centre_ = centre; }

    void addTilesMeshToView(MeshId id);
    void removeTilesMeshInView(MeshId id);

    /// Draws the cell anew of which the server has told; without one, all those in view.
    void refershTerrainByServiceData(std::optional<MeshId> changed);
    /// Works on the queue of cells that wait to be drawn, those nearest to the centre first. Takes the
    /// seconds since the last call.
    void updateRefersh(float seconds);

    /// The ground there; nothing when the cell is not in view.
    Node* getTileInViewByMeshId(MeshId id) const;
    Node* getCenterTile() const { return getTileInViewByMeshId(centre_); }
    /// The castle, field, monster … there, if it is drawn already.
    MapObject* getTerrianInTilesByMeshId(MeshId id) const;
    /// Plays where a city has come or gone.
    void getDeliveryEffect(MeshId id);

    /// All objects of the map, in use and parked.
    std::size_t getTotalTileNumber() const { return pools_.count(); }
    std::size_t getTilesNumbersInView() const;
    /// How many objects lie parked, by the names of their pools.
    std::map<std::string, std::size_t> getTilePool() const { return pools_.parked(); }

private:
    struct Mesh {
        MeshId id;
        TileSprite *ground = nullptr, *overlay = nullptr;
        std::vector<MapObject*> objects{};  ///< the main one first
    };

    TileSprite* getTileByIndexValue(MeshId id, int tile);
    static void park(std::vector<MapObject*>& objects);
    /// False when no cell waits.
    bool drawNearest();
    void draw(Mesh& mesh, const MapDataStruct& cell);

    ObjectPools pools_;
    CellObjects objects_{pools_};
    MeshId centre_;
    std::unordered_map<std::string, Mesh> inView_;  ///< by the keys of their places
    std::set<std::string> waiting_;                 ///< those whose objects are to be drawn
    float time_ = 0;                                ///< left over for the queue
};
