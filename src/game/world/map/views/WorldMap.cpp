/*
 * Moves the map below a fixed screen and keeps its cells, its marches and the server's data in
 * step with the cell in the middle. Drags and jumps shift mapNode_; when the centre changes, the
 * window of cells is exchanged, the new centre is told to others and, if wanted, data is
 * requested. Answers come back through the update methods, which pass them on to tiles_ and
 * marches_. Both exist only between build and removeUI.
 */
#include "game/world/map/views/WorldMap.h"

#include "core/ServerClock.h"
#include "engine/Engine.h"
#include "engine/nodes/Excuse.h"
#include "game/world/HWorldCommand.h"
#include "game/world/SWorldCommand.h"
#include "game/world/SWorldProxy.h"
#include "game/world/WorldMgr.h"
#include "game/world/map/MapFocus.h"
#include "game/world/map/views/MapLayers.h"
#include "game/world/map/views/WorldKeys.h"
#include "net/ProxyManager.h"
#include "ui/screens/Controls.h"

namespace {

Vec2 middle() { return engine().screen().at(anchor::centre); }
MeshId ownCastle() { return _GPHC<HWorldCommand>()->getSelfMeshId(); }

}  // namespace

void WorldMap::build() {
    stayBelow();
    drag_ = &make<MapDrag>();
    mapNode_ = &make<Node>();
    excuse(*mapNode_, Flaw::OffScreen, "the player drags the map");
    excuse(*mapNode_, Flaw::Overlap, "names of neighbours may meet");
    MapLayers layers = MapLayers::make(*mapNode_);
    // Has to be fetched before the layers are moved into tiles_.
    selected_ = &layers.tiles["TileSelectedSprite"]->make<TileSelectedSprite>();
    tiles_.emplace(std::move(layers.tiles));
    marches_.emplace(std::move(layers.marches));
    mapNode_->every(0, [this] { tiles_->updateRefersh(engine().frameLength()); });

    drag_->moved.connect(contentScope(), [this](Vec2 way) {
        gWorldMgr->setCanTouchTiles(false);
        // Passing over many cells would ask for areas that nobody stops at, so a drag asks only
        // when the map rests.
        moveMap(way, Request::Later);
    });
    drag_->rested.connect(contentScope(), [this] { requestMapData(); });
    drag_->tapped.connect(contentScope(), [this](Vec2 onScreen) { tap(onScreen); });

    // Forgets the last visit, so that all cells are made and the data is requested anew.
    shown_ = {};
    requested_.reset();
    isGuideTold_ = false;
    setCenterMeshId(ownCastle(), Request::Later);
    _GSN(SHOW_WORLDMAPUIVIEW{});
    // The new node still stands at its origin, so the way is also its position. focusMeshPos has
    // to subtract where the map is.
    moveMap(middle() - getMeshIdCenterPos(ownCastle()));
    addDeveloperKeys(*this, contentScope());
}

void WorldMap::removeUI() {
    if (!isShowUI()) return;
    tiles_.reset();
    marches_.reset();
    UiScreen::removeUI();
    _GPSC<SWorldCommand>()->cleanData();
}

// --- Camera

void WorldMap::placeMap(Vec2 position) {
    mapNode_->setPosition(position);
    // The corner of the screen in the map's own measure, so the marches get the part of the map
    // that is seen.
    const Vec2 corner = onMap({});
    const Size screen = engine().screen();
    marches_->update({corner.x, corner.y, screen.width, screen.height});
}

void WorldMap::moveMap(Vec2 way, Request request) {
    placeMap(checkMapNodePosLegitimate(mapNode_->position() + way, engine().screen()));
    const MeshId centre = getMeshIdByPos(onMap(middle()));
    // Inside one cell the margin of refershMap covers the movement. The second test is for the
    // first call after build, where the centre is set already but no cell has been made.
    if (centre == centre_ && shown_.right >= 0) return;
    refershMap();
    setCenterMeshId(centre, request);
    refershCompress();
}

void WorldMap::moveMapByAction(MeshId target) {
    drag_->halt();
    // Moves by the distance between the two cells, so the target lands exactly where the old
    // centre was. It isn't held within the rim as in moveMap.
    placeMap(mapNode_->position() + getMeshIdCenterPos(centre_) - getMeshIdCenterPos(target));
    refershMap();
    setCenterMeshId(target, Request::Allowed);
    refershCompress();  // the castle may have moved to where the player was looking
    showTileSelectSprite(target);
}

void WorldMap::setCenterMeshId(MeshId id, Request request) {
    centre_ = id;
    // TilesMgr sorts its queue by its own copy of the centre, so the two have to change together.
    tiles_->setCenterMeshId(id);
    gWorldMgr->setLastCenterMeshId(id);
    _GSN(MOVE_MAP_NODE_MSG{id});
    if (request == Request::Allowed) requestMapData();
}

/// Cells that leave free their objects for those that come. Mountains rise above their cells, so one row more
/// is made below the screen.
void WorldMap::refershMap() {
    const Size screen = engine().screen();
    const MeshWindow next = MeshWindow::between(onMap({-2 * G_TileWidth, screen.height + G_TileHeight}),
                                                onMap({screen.width + 2 * G_TileWidth, -2 * G_TileHeight}));
    shown_.eachBeyond(next, [this](MeshId id) { tiles_->removeTilesMeshInView(id); });
    next.eachBeyond(shown_, [this](MeshId id) { tiles_->addTilesMeshToView(id); });
    // Only now, since both differences above need the old window.
    shown_ = next;
}

void WorldMap::tap(Vec2 onScreen) {
    gWorldMgr->setCanTouchTiles(true);
    // The screen can show land beyond the rim; a tap there is dropped.
    const MeshId id = getMeshIdByPos(onMap(onScreen));
    if (isOnMap(id)) _GSN(TOUCH_TILE{id});
}

void WorldMap::showTileSelectSprite(std::optional<MeshId> id) {
    if (id)
        selected_->show(getMeshIdPos(*id));
    else
        selected_->hide();
}

void WorldMap::refershCompress() {
    const Vec2 castle = getMeshIdCenterPos(ownCastle()) + mapNode_->position();
    const Size screen = engine().screen();
    // Half a tile on each side lets the castle count as seen as long as its cell touches the
    // screen, even if its centre is outside.
    const bool isSeen = castle.x + G_TileWidth / 2 >= 0 && castle.x - G_TileWidth / 2 <= screen.width &&
                        castle.y + G_TileHeight / 2 >= 0 && castle.y - G_TileHeight / 2 <= screen.height;
    if (isSeen) return _GSN(REMOVE_COMPRESS{});
    _GSN(SHOW_COMPRESS{});
    _GSN(REFERSH_COMPRESS{centre_});
}

// --- Where others send the player

void WorldMap::focusMeshPos(MeshId id) {
    if ((id.x + id.y) % 2 != 0) --id.x;  // typed places may lie between two cells
    moveMap(middle() - getMeshIdCenterPos(id) - mapNode_->position());
    showTileSelectSprite(id);
}

bool WorldMap::lookAtByMeshId(MeshId id) {
    // A place near the rim is exchanged for one that may be the centre. If that isn't in view, the
    // map stays as it is and the caller learns it from false.
    const MeshId place = id == centre_ ? id : checkCenterMeshIdLegitimate(id);
    if (!tiles_->getTileInViewByMeshId(place)) return false;
    // Enough without refershMap, because the cell is drawn already. centre_ and the window stay as
    // they were.
    placeMap(middle() - getMeshIdCenterPos(place));
    return true;
}

void WorldMap::focusMarchTroops(const MarchQueueDataStruct& march) {
    // A march with a figure is brought to the middle from where it is drawn. Without one, its
    // place is worked out from the server's time.
    if (const Node* figure = marches_->getMarchActionById(march.marchId))
        return moveMap(middle() - figure->screenPosition());
    meshIdGoto({_GPHC<HWorldCommand>()->getKingdom(), placeOfMarch(march, getServerTime())});
}

void WorldMap::excuteCollectResAction(const std::string& resType) {
    const MeshId field = getNearestResMeshId(_GPSC<SWorldCommand>()->mapData(), resType, ownCastle());
    // What follows takes centre_ for the field, so the notification must have moved the map by the
    // time it returns.
    _GSN(FOCUS_MESH_POS{{_GPHC<HWorldCommand>()->getKingdom(), field}});
    Node* tile = tiles_->getCenterTile();
    // The flag is set only when there is a tile, so a call that comes too early doesn't use up the
    // one time.
    if (!tile || std::exchange(isGuideTold_, true)) return;
    gControls->registerControlID(
        "click_TileSprite",
        {.ctrl = *tile, .pos = getMeshIdCenterPos(centre_) + mapNode_->position(), .size = Size{100, 100}});
    onEnterViewFinsh();
}

// --- What the server tells

void WorldMap::requestMapData() {
    const MapArea area = getMeshIdAreaIndex(centre_);
    // Moving about within one area asks only once. build resets this for the next visit.
    if (requested_ == area) return;
    requested_ = area;
    _GPSP<SWorldProxy>()->requestMapData(0, _GPHC<HWorldCommand>()->getKingdom(), centre_);
}

void WorldMap::updateMapMeshData(std::optional<MeshId> changed) {
    if (!ONLY_SHOW_TILE_MAP) tiles_->refershTerrainByServiceData(changed);
    // Sent after the tiles know of the change, so that a focus which has waited for the data meets
    // the new state.
    gNotificationCenter->sendQueuedNotification<FOCUS_MESH_POS>();
    gNotificationCenter->sendQueuedNotification<AUTO_COLLECT_RES>();
}

void WorldMap::updateMapMarchData(const UPDATE_MAP_MARCH_DATA& update) {
    auto& world = *_GPSC<SWorldCommand>();
    // Comes before the adding, so that a march which went and came back under the same id ends up
    // shown.
    for (const auto& [id, march] : world.takeRemovedMarches()) marches_->removeMarch(*march);
    const auto& marches = world.marchData();
    // No list, or an empty one, stands for all marches. Ids in the list that the data no longer
    // has are passed over.
    if (update.list && !update.list->empty()) {
        for (const std::string& id : *update.list)
            if (const auto march = marches.find(id); march != marches.end())
                marches_->addMarch(*march->second);
    } else {
        for (const auto& [id, march] : marches) marches_->addMarch(*march);
    }
    gNotificationCenter->sendQueuedNotification<FOCUS_MARCH_TROOPS>();
}

void WorldMap::updateDeliveryEffect() {
    for (const MeshId id : _GPSC<SWorldCommand>()->takeDeliveries()) tiles_->getDeliveryEffect(id);
}
