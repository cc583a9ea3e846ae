/*
 * Keeps the tiles and objects of the cells in view. A cell that enters gets its land at once,
 * while its objects wait in a queue that updateRefersh works off a few at a time. News from the
 * server puts cells into the same queue or clears them. Every waiting key must also be in inView_,
 * since drawNearest looks it up with at.
 */
#include "game/world/map/views/TilesMgr.h"

#include "game/world/SWorldCommand.h"
#include "game/world/map/MapGeometry.h"
#include "game/world/map/WorldData.h"
#include "game/world/map/views/objects/TilePictures.h"
#include "game/world/map/views/objects/TileSprite.h"
#include "net/ProxyManager.h"
#include "ui/effects/AnimationManager.h"

namespace {

constexpr float secondsForCell = 0.01f;
constexpr int mostInFrame = 4;

const SWorldCommand::Cells& cells() { return _GPSC<SWorldCommand>()->mapData(); }

}  // namespace

void TilesMgr::addTilesMeshToView(MeshId id) {
    const std::string key = id.key();
    const Terrain land = gWorldData->terrainAt(id);
    // Replaces an entry without parking its tiles, so a cell must have left the view before it is
    // added again.
    inView_[key] = {id, getTileByIndexValue(id, land.ground), getTileByIndexValue(id, land.overlay)};
    if (cells().contains(key)) waiting_.insert(key);
}

TileSprite* TilesMgr::getTileByIndexValue(MeshId id, int tile) {
    if (tilesetOf(tile).empty()) return nullptr;
    auto& object = pools_.take<TileSprite>(tilesetOf(tile), std::to_string(tile), getMeshIdPos(id), tile);
    // Mountains and woods reach over the cells behind them.
    if (object.size().height > mapTileSize.height) object.setOrder(id.y);
    return &object;
}

void TilesMgr::removeTilesMeshInView(MeshId id) {
    const auto found = inView_.find(id.key());
    if (found == inView_.end()) return;
    Mesh& mesh = found->second;
    park(mesh.objects);
    for (TileSprite* tile : {mesh.ground, mesh.overlay})
        if (tile) tile->park();
    // The queue goes first, as found->first ends with the entry.
    waiting_.erase(found->first);
    inView_.erase(found);
}

void TilesMgr::park(std::vector<MapObject*>& objects) {
    for (MapObject* object : std::exchange(objects, {})) object->park();
}

void TilesMgr::refershTerrainByServiceData(std::optional<MeshId> changed) {
    // Handled for all cells in view, as the changed cell below may be only one of several.
    for (const MeshId removed : _GPSC<SWorldCommand>()->takeRemovedCells())
        if (const auto mesh = inView_.find(removed.key()); mesh != inView_.end()) park(mesh->second.objects);

    const auto refresh = [this](const std::string& key, Mesh& mesh) {
        // The old objects stay until the cell's turn comes, so it doesn't stand empty meanwhile.
        if (cells().contains(key)) return void(waiting_.insert(key));
        waiting_.erase(key);
        park(mesh.objects);
    };
    if (!changed) {
        for (auto& [key, mesh] : inView_) refresh(key, mesh);
    } else if (const auto mesh = inView_.find(changed->key()); mesh != inView_.end()) {
        refresh(mesh->first, mesh->second);
    }
}

void TilesMgr::updateRefersh(float seconds) {
    // The cap keeps a long frame from drawing more than four cells. A frame of 0.0167 seconds
    // draws one and leaves 0.0067; the next such frame draws two.
    time_ = std::min(time_ + seconds, mostInFrame * secondsForCell);
    for (; time_ >= secondsForCell; time_ -= secondsForCell)
        if (!drawNearest()) return;
}

bool TilesMgr::drawNearest() {
    const auto distance = [centre = getMeshIdCenterPos(centre_)](const Mesh& mesh) {
        return length(getMeshIdCenterPos(mesh.id) - centre);
    };
    Mesh* nearest = nullptr;
    // Of two cells equally far away, the one whose key sorts first is drawn.
    for (const std::string& key : waiting_)
        if (Mesh& mesh = inView_.at(key); !nearest || distance(mesh) < distance(*nearest)) nearest = &mesh;
    if (!nearest) return false;
    const std::string key = nearest->id.key();
    waiting_.erase(key);
    // The data may have gone since the cell was queued. Its turn is then spent without drawing.
    if (const auto cell = cells().find(key); cell != cells().end()) draw(*nearest, cell->second);
    return true;
}

void TilesMgr::draw(Mesh& mesh, const MapDataStruct& cell) {
    // Parked first, so that the pools can give the same objects out again for the new state.
    park(mesh.objects);
    mesh.objects = objects_.getTerrainByServiceData(cell);
    // It comes back only when the cell next enters the view.
    if (!mesh.objects.empty() && mesh.overlay) std::exchange(mesh.overlay, nullptr)->park();
}

Node* TilesMgr::getTileInViewByMeshId(MeshId id) const {
    const auto mesh = inView_.find(id.key());
    return mesh == inView_.end() ? nullptr : mesh->second.ground;
}

std::size_t TilesMgr::getTilesNumbersInView() const {
    std::size_t count = 0;
    for (const auto& [key, mesh] : inView_)
        count += mesh.objects.size() + (mesh.ground ? 1 : 0) + (mesh.overlay ? 1 : 0);
    return count;
}

MapObject* TilesMgr::getTerrianInTilesByMeshId(MeshId id) const {
    const auto mesh = inView_.find(id.key());
    return mesh == inView_.end() || mesh->second.objects.empty() ? nullptr : mesh->second.objects.front();
}

void TilesMgr::getDeliveryEffect(MeshId id) {
    pools_.layerOf("DeliveryEffect")
        .add(gAnimation->getPlayAnimationOnce("Delivery", {}))
        .setPosition(getMeshIdCenterPos(id));
}
