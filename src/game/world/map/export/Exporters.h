#pragma once

#include "game/world/map/export/OriginalWorld.h"

#include <string>

// Makes the files of the world map that the game reads. None of these changes the export.

/// What is known of each tile's picture, by the number that the layers use.
Data resetAllTilesId(const OriginalWorld& world);
/// The map without its cells, with tilesets and layers by their names.
Data resetMapDataFile(const OriginalWorld& world);
/// The cells of both layers, in files of some 200 rows.
std::vector<std::string> exchangeCoordinate(const OriginalWorld& world);

/// Runs all three and writes their files below a folder such as "assets/config". False when one can't be
/// written.
bool exportWorld(const OriginalWorld& world, const std::string& folder);
/// Draws the kingdom around the places that the config tables and the local server's start data name, and
/// exports it into these assets.
bool resetAllTiledMapData(const std::string& assets);
