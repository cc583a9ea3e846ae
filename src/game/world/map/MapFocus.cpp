/*
 * Leads the map to a place, a march or a resource field, and works out cells and map parts for
 * those who ask. The three ways in share `focusOnMap`, which sends the message directly in the
 * world scene and otherwise queues it and enters the world.
 */
#include "game/world/map/MapFocus.h"

#include "game/world/HWorldCommand.h"
#include "game/world/map/MapGeometry.h"
#include "game/world/marches/MarchWay.h"
#include "net/ProxyManager.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"
#include "ui/screens/NotificationCenter.h"

#include <algorithm>
#include <tuple>

namespace {

template <class Code>
void focusOnMap(Code code) {
    if (gSceneMgr->getScene().getSceneId() == SceneId::WorldScene) return _GSN(code);
    // Queued before the world is entered, so that it already waits when the scene changes.
    gNotificationCenter->addNotificationToQueue(std::move(code));
    gSceneMgr->enterWorld();
}

}  // namespace

void meshIdGoto(const MapPlace& place) { focusOnMap(FOCUS_MESH_POS{place}); }
void marchGoto(const MarchQueueDataStruct& march) { focusOnMap(FOCUS_MARCH_TROOPS{march}); }
void autoCollectRes(const std::string& resType) { focusOnMap(AUTO_COLLECT_RES{resType}); }

MeshId getNearestResMeshId(const SWorldCommand::Cells& cells, const std::string& resType, MeshId from) {
    // Among equally near ones the nearer in points counts: rows lie closer than columns.
    const auto distance = [&](MeshId id) {
        // From (0, 0), the cells (2, 0) and (0, 2) both give 4 here; in points they are 253 and
        // 127 away, so (0, 2) wins.
        const int x = id.x - from.x, y = id.y - from.y;
        const Vec2 way = getMeshIdCenterPos(id) - getMeshIdCenterPos(from);
        return std::tuple(x * x + y * y, way.x * way.x + way.y * way.y);
    };
    // Both are found in one pass; on a full tie the cell met first stays.
    const MapDataStruct *nearest = nullptr, *nearestOfKind = nullptr;
    for (const auto& [key, cell] : cells) {
        if (cell.type != TerrainType::Resource) continue;
        const auto isNearer = [&](const MapDataStruct* than) {
            return !than || distance(cell.meshId()) < distance(than->meshId());
        };
        if (isNearer(nearest)) nearest = &cell;
        if (cell.info.type == resType && isNearer(nearestOfKind)) nearestOfKind = &cell;
    }
    const MapDataStruct* found = nearestOfKind ? nearestOfKind : nearest;
    return found ? found->meshId() : MeshId{};
}

MeshId placeOfMarch(const MarchQueueDataStruct& march, double now) {
    return getMeshIdByPos(MarchWay::placeOf(march, now));
}

MapArea getMeshIdAreaIndex(MeshId id) {
    const auto [x, y] = _GPHC<HWorldCommand>()->getMapRuleData();
    // At least 1, as a size of 0 would divide by zero. With parts 64 wide, x 130 lies in part 2.
    return {id.x / std::max(x, 1), id.y / std::max(y, 1)};
}
