#pragma once

#include "engine/Geometry.h"

#include <memory>

class Texture;

/// A picture as a sprite shows it: a whole texture or a frame of a sheet. Cheap to copy; the texture stays
/// in memory while somebody holds a picture of it.
struct Picture {
    std::shared_ptr<const Texture> texture;
    Rect part;            ///< in texels of the texture, from its top left
    bool turned = false;  ///< packed a quarter turn clockwise
    Size size;            ///< the untrimmed picture, in points
    Vec2 trim;            ///< where the part begins inside the untrimmed picture, from its bottom left

    explicit operator bool() const { return texture != nullptr; }
};
