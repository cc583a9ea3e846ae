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
    float density = 1;    ///< texels in a point

    explicit operator bool() const { return texture != nullptr; }

    /// What shows of it, in points from the bottom left of the untrimmed picture.
    Rect shown() const {
        const Size texels = turned ? Size{part.height, part.width} : part.size();
        return {trim.x, trim.y, texels.width / density, texels.height / density};
    }
    /// Where a point of the untrimmed picture lies in the texture.
    Vec2 texelAt(Vec2 point) const;
    /// A part as a picture of its own, in points from the bottom left.
    Picture cut(const Rect& area) const;
};
