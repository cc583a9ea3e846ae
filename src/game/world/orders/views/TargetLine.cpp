/*
 * Writes the target and duration of a planned march into a caller's page, which must have the
 * parts named here. The target is dressed up as a march record on its way out, so that title,
 * target text and icon come from getMarchInfoTitle() instead of being worded here.
 */
#include "game/world/orders/views/TargetLine.h"

#include "core/language/TimeTexts.h"
#include "engine/layout/Layout.h"
#include "engine/nodes/Sprite.h"
#include "engine/text/Label.h"
#include "game/world/HWorldCommand.h"
#include "game/world/WorldMgr.h"
#include "game/world/marches/MarchQueueInfoMgr.h"
#include "net/ProxyManager.h"

void showTarget(const Layout& page, const MarchTarget& target) {
    MarchQueueDataStruct march;
    march.type = target.marchType;
    march.state = March_State::Go;
    march.endX = target.meshId.x;
    march.endY = target.meshId.y;
    // A target without a name goes by the name of its place.
    march.targetName = target.name.empty() ? WorldMgr::getPlaceName(target.meshId).text : target.name;
    const MarchQueueInfoMgr::Title title = MarchQueueInfoMgr::getMarchInfoTitle(march);
    page.part<Label>("doing").setText(title.title);
    page.part<Label>("target").setText(title.target);
    // Without an icon, the layout's own picture stays.
    if (!title.icon.empty()) page.part<Sprite>("icon").setPicture(title.icon);
}

void showMarchTime(const Layout& page, const MarchTarget& target) {
    const MeshId home = _GPHC<HWorldCommand>()->getSelfMeshId();
    page.part<Label>("time").setText(
        Finished{getTimeString(WorldMgr::getMarchTime(home, target.meshId, target.marchType, {}))});
}
