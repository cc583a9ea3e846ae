#pragma once

#include "game/world/map/views/objects/ObjectPools.h"

#include <set>
#include <string>
#include <vector>

/// Sets up what the server tells of a cell: a castle, camp, field, monster, nest or wonder, and the signs
/// around it.
class CellObjects {
public:
    explicit CellObjects(ObjectPools& pools) : pools_(pools) {}

    /// The main object comes first. Nothing for a kind that the game doesn't know.
    std::vector<MapObject*> getTerrainByServiceData(const MapDataStruct& cell);

private:
    void build(const MapDataStruct& cell);
    void castle(const MapDataStruct& cell);
    void resource(const MapDataStruct& cell);
    void creeps(const MapDataStruct& cell);
    void wonder(const MapDataStruct& cell);

    void tile(const MapDataStruct& cell, const char* layer, int tile);
    void levelFlag(const MapDataStruct& cell, World_Flag flag, Vec2 place);
    void label(const MapDataStruct& cell, const std::string& name);
    /// A thing whose layer and pool have the same name, at this share of the cell's box.
    template <class Object, class... Arguments>
    void sign(const MapDataStruct& cell, const char* name, Vec2 place, const Arguments&... arguments);
    template <class Object>
    Object& keep(Object& object);
    /// Once for each fault.
    void complain(const MapDataStruct& cell, const std::string& fault);

    ObjectPools& pools_;
    std::vector<MapObject*> built_;
    std::set<std::string> faults_;
};
