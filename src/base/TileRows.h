#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

/// Some rows of a large map of tiles, as a deflated file holds them: for each tile two bytes for the ground
/// and two for what lies on it. A number names the tile's picture, and 0 is none.
struct TileRows {
    int first = 0;  ///< the number of the first row in the map
    int columns = 0;
    std::vector<std::uint16_t> ground, overlay;

    int count() const { return columns > 0 ? static_cast<int>(ground.size()) / columns : 0; }

    std::string packed() const;
    /// Nothing for a damaged file.
    static std::optional<TileRows> unpacked(std::string_view file);
};
