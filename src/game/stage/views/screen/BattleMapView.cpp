/*
 * Lays the ground of a battle as a grid of picture tiles and sets looping animations on it, both
 * chosen by the map's id.
 */
#include "game/stage/views/screen/BattleMapView.h"

#include "base/Text.h"
#include "engine/Engine.h"
#include "engine/drawing/Pictures.h"
#include "engine/nodes/Sprite.h"
#include "game/stage/BattleMapTable.h"
#include "ui/effects/AnimationManager.h"

using namespace BattleMapComCfg;

BattleMapView::BattleMapView(const std::string& mapId) {
    setName("map");
    setSize({width, height});
    addTiles(mapId);
    addMapEffect(mapId);
}

/// They are numbered from the top left, line by line.
void BattleMapView::addTiles(const std::string& mapId) {
    const char* ending = mapId == fallbackMap ? ".jpg" : ".png";
    for (int index = 0; index < row * col; ++index) {
        // With 8 tiles across and 5 down, index 9 is tile `_10` in the second line from the top:
        // across 1, up 3, so its corner is at (256, 768). Tile 9 is written `_09`.
        const int number = index + 1, across = index % row, up = col - 1 - index / row;
        make<Sprite>(text::of(mapId, number < 10 ? "_0" : "_", number, ending))
            .align(anchor::leftBottom, {float(across) * cellWidth, float(up) * cellHeight});
    }
}

void BattleMapView::addMapEffect(const std::string& mapId) {
    const auto* decorations = battleBgEffect.find(mapId);
    if (!decorations) return;
    for (const auto& [name, x, y] : *decorations) {
        // The sheet has to be loaded before an animation is made from it.
        engine().pictures().loadSheet(name);
        add(gAnimation->getPlayingAnimation(name)).setPosition({x, y});
    }
}
