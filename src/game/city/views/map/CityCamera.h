#pragma once

#include "engine/Geometry.h"

#include <optional>
#include <string_view>

/// Where the city map lies under the screen. Places on the map count from its bottom left, at scale 1.
struct CityCamera {
    static constexpr float smallest = 164 / 274.0f, usual = 212 / 274.0f, largest = 410 / 274.0f;

    Size map;
    Size screen;
    Vec2 position;  ///< of the map's bottom left, on the screen
    float scale = usual;

    /// Moved just so far that nothing beside the map shows.
    CityCamera fixed() const;
    /// With a place of the map under a point of the screen, which is given as a share of the way from its
    /// bottom left to its middle: (1, 1) is the middle.
    CityCamera lookingAt(Vec2 place, Vec2 screenRatio = {1, 1}) const;
    Vec2 placeAt(Vec2 onScreen) const { return (onScreen - position) * (1 / scale); }
};
