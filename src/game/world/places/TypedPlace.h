#pragma once

#include "game/world/map/MapGeometry.h"

#include <optional>

/// The cell that the player means by these coordinates: x is lowered by 1 where it lacks the parity of y.
/// Nothing outside the map.
constexpr std::optional<MeshId> cellAt(int x, int y) {
    const MeshId cell{(x + y) % 2 == 0 ? x : x - 1, y};
    return isOnMap(cell) ? std::optional(cell) : std::nullopt;
}
