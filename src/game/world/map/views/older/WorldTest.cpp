/*
 * Four independent trials of the world map's data and geometry, which write to the log or add
 * sprites to the nodes they are given. Cells are numbered from 1, and indexConvertToMesh turns
 * such a number into a place in the grid. Two of the trials read the ground through gWorldData,
 * which must be set before they are called.
 */
#include "game/world/map/views/older/WorldTest.h"

#include "engine/Engine.h"
#include "engine/drawing/Pictures.h"
#include "engine/nodes/Sprite.h"
#include "game/world/map/MapGeometry.h"
#include "game/world/map/WorldData.h"
#include "game/world/map/views/objects/TileSprite.h"

namespace worldTest {

void testTMXFileDataByC() {
    const std::string first = getTilesetNames().front();
    const auto [firstgid, tilecount] = getTileset(first);
    const TileImage& tile = allTilesImageId[firstgid];
    log::info("map ", G_MapWidth, " x ", G_MapHeight, ", tileset ", first, " from ", firstgid, " with ",
              tilecount, " tiles of ", tile.rect.width, " x ", tile.rect.height, " in ", tile.image, ", ",
              tile.imagewidth, " x ", tile.imageheight);
    for (int index = 1; index <= G_MapWidth * G_MapHeight; ++index)
        log::info("layer_bg ", index - 1, ": ",
                  gWorldData->terrainAt(meshIdOf(indexConvertToMesh(index))).ground);
}

void createSpriteWithRect(Node& parent) {
    const Picture sheet = engine().pictures().get("grass_soil.png");
    const float height = engine().screen().height / 2;
    // x and y count from the top left of the sheet, while the cut is given its bottom edge: with a
    // sheet 1024 high and tiles 128 high, a y of 512 becomes 384.
    for (const auto& [x, y, place] :
         {std::tuple{0.0f, 0.0f, 128.0f}, {0.0f, 128.0f, 382.0f}, {254.0f, 512.0f, 636.0f}})
        parent
            .make<Sprite>(sheet.cut(
                {x, sheet.size.height - y - mapTileSize.height, mapTileSize.width, mapTileSize.height}))
            .setPosition({place, height});
}

void IndexAndMeshExchange() {
    // First and last index of each group, both included. If the two conversions undo each other,
    // the first group logs 1 to 10 in order.
    constexpr std::pair<int, int> groups[] = {{1, 10}, {506, 518}, {524'278, 524'288}};
    for (const auto& [first, last] : groups) {
        log::info("----------");
        for (int index = first; index <= last; ++index)
            log::info("index ", meshConvertToIndex(indexConvertToMesh(index)));
    }
}

void showAllMap(const TilesMgr::Layers& layers) {
    constexpr int lastIndex = 20'480;
    Vec2 place{0, engine().screen().height};
    for (int index = 1; index <= lastIndex; ++index) {
        const int tile = gWorldData->terrainAt(meshIdOf(indexConvertToMesh(index))).ground;
        const auto layer = layers.find(allTilesImageId[tile].tilesetName);
        // A tile whose tileset has no layer leaves a gap, as the place still moves on.
        if (layer != layers.end()) layer->second->make<TileSprite>(tile).setPosition(place);
        place.x += mapTileSize.width;
        if (index % G_MapWidth != 0) continue;
        // Rows lie half a tile apart, and every second one is shifted by half a tile to the right.
        // After the first row the quotient is 1, so the second is shifted.
        const bool isShifted = index / G_MapWidth % 2 != 0;
        place = {isShifted ? mapTileSize.width / 2 : 0, place.y - mapTileSize.height / 2};
    }
}

}  // namespace worldTest
