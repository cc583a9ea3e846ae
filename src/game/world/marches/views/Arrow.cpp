/*
 * Turns the needle towards the player's castle and writes the distance whenever it is handed a new
 * centre of the map. A tap asks for the map to move to the castle.
 */
#include "game/world/marches/views/Arrow.h"

#include "core/messages/SoundMessages.h"
#include "game/world/HWorldCommand.h"
#include "game/world/map/MapGeometry.h"
#include "net/ProxyManager.h"
#include "ui/screens/NotificationCenter.h"
#include "ui/widgets/QVButton.h"

#include <cmath>
#include <cstdio>
#include <numbers>

Arrow::Arrow() : page_(add(Layout::load("arrowNode.layout"))) {
    setSize(page_.size());
    page_.part<QVButton>("tpBtn").onClicked([] {
        _GSN(MOVE_MAP_NODE{_GPHC<HWorldCommand>()->getSelfMeshId()});
        _GSN(REMOVE_COMPRESS{});
        _GSN(PLAY_DEFAULT_MUSIC{});
    });
}

void Arrow::refershCompress(const REFERSH_COMPRESS& notification) {
    const MeshId castle = _GPHC<HWorldCommand>()->getSelfMeshId(), centre = notification.newCenterMeshId;
    const Vec2 way = getMeshIdCenterPos(castle) - getMeshIdCenterPos(centre);
    // The x goes first, so the angle counts from the y axis: a castle straight along +y gives 0,
    // one along +x gives 90.
    page_.part("arrowSp").setRotation(std::atan2(way.x, way.y) * 180 / std::numbers::pi_v<float>);
    char number[24];
    std::snprintf(number, sizeof number, "%0.1f", std::hypot(castle.x - centre.x, castle.y - centre.y));
    page_.part<Label>("num").setText(Finished{number});
}
