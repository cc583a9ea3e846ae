#pragma once

#include "game/world/WorldMessages.h"
#include "game/world/map/MapFocus.h"
#include "game/world/map/MapGeometry.h"
#include "game/world/map/views/MapDrag.h"
#include "game/world/map/views/TileSelectedSprite.h"
#include "game/world/map/views/TilesMgr.h"
#include "game/world/marches/views/MarchMgr.h"
#include "ui/screens/UiBaseNode.h"

#include <optional>

/// The kingdom's map. Its camera is the position of the node that carries everything on the map; cells close
/// to the screen are kept ready by the tile manager.
class WorldMap : public UiScreen<SHOW_WORLDMAP_KERNEL> {
public:
    void removeUI() override;

    // --- Camera
    enum class Request { Allowed, Later };
    /// By so much on the screen, as far as the map goes. The server is asked for a new area now or later.
    void moveMap(Vec2 way, Request request = Request::Allowed);
    /// With the cell in the place of the one that is in the middle now, also beyond the map's edge.
    void moveMapByAction(MeshId target);
    /// Into the middle of the screen; the cell is marked.
    void focusMeshPos(MeshId id);
    /// Shows a cell that is kept ready in the middle of the screen, which doesn't count as going there. False
    /// when the cell is farther away.
    bool lookAtByMeshId(MeshId id);
    void focusMarchTroops(const MarchQueueDataStruct& march);
    /// To the nearest field of a `ResType`, at which the tutorial then points.
    void excuteCollectResAction(const std::string& resType);
    MeshId getCenterMeshId() const { return centre_; }

    // --- What the server tells
    void updateMapMeshData(std::optional<MeshId> changed = {});
    void updateMapMarchData(const UPDATE_MAP_MARCH_DATA& update);
    void updateDeliveryEffect();

    /// The frame around a touched cell; without one it goes.
    void showTileSelectSprite(std::optional<MeshId> id);
    /// Something on the map has taken the touch, so it is none of the land.
    void refuseTap() { drag_->refuseTap(); }

    TilesMgr& tiles() { return *tiles_; }

private:
    void build() override;
    Vec2 onMap(Vec2 onScreen) const { return onScreen - mapNode_->position(); }
    void placeMap(Vec2 position);
    void setCenterMeshId(MeshId id, Request request);
    void requestMapData();
    void refershMap();
    void refershCompress();
    void tap(Vec2 onScreen);

    Node* mapNode_ = nullptr;
    MapDrag* drag_ = nullptr;
    TileSelectedSprite* selected_ = nullptr;
    std::optional<TilesMgr> tiles_;
    std::optional<MarchMgr> marches_;
    MeshId centre_;
    MeshWindow shown_;
    std::optional<MapArea> requested_;
    bool isGuideTold_ = false;
};
