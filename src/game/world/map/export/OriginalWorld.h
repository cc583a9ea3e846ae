#pragma once

#include "base/Data.h"

#include <cstdint>
#include <map>
#include <string>
#include <vector>

/// The kingdom as the map editor exports it.
struct OriginalWorld {
    Data map;  ///< size, tilesets with the properties of their tiles, and layers without their cells
    std::map<std::string, std::vector<std::uint16_t>> layers;  ///< the tiles of each, row by row
};

/// A cell of the map by x and y, where something stands from the start.
struct FixedCell {
    int x = 0, y = 0;
};

/// Draws the kingdom: meadows with woods, lakes and mountains. The same for the same places.
OriginalWorld drawOriginalWorld(const std::vector<FixedCell>& wonders, const std::vector<FixedCell>& others);
