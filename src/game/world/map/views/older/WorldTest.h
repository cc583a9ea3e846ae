#pragma once

#include "game/world/map/views/TilesMgr.h"

/// Tries out the data and the geometry of the world map, for whoever works on them.
namespace worldTest {

/// Logs the facts of the map's data and the ground of every cell.
void testTMXFileDataByC();
/// Three tiles, cut from their tileset.
void createSpriteWithRect(Node& parent);
/// Logs the numbers of some cells as they come back from their columns and rows.
void IndexAndMeshExchange();
/// Lays out the ground of the first rows, without the tile manager, in the layers of their tilesets.
void showAllMap(const TilesMgr::Layers& layers);

}  // namespace worldTest
