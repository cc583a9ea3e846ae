#pragma once

#include "engine/Geometry.h"
#include "engine/Picture.h"

#include <cstdint>
#include <span>

class Shader;

enum class Blend { Normal, Additive };

struct Corner {
    Vec2 at;     ///< in the node's own space
    Vec2 texel;  ///< in the texture, from its top left
    Color color;
};

/// What nodes draw on. Pictures of one texture, blend and shader that follow each other go out in one call.
class Canvas {
public:
    virtual ~Canvas() = default;

    /// Where the next pictures lie on the screen, and the tint and opacity that multiply them.
    /// The node tree sets this before it calls `Node::draw`.
    virtual void place(const Transform& toScreen, Color tint, float opacity) = 0;

    /// The picture stretched over a box of its untrimmed size.
    virtual void picture(const Picture& picture, const Rect& box) = 0;
    /// Triangles of one texture, three indices each: text, nine-slices, rings.
    virtual void triangles(const Texture& texture, std::span<const Corner> corners,
                           std::span<const std::uint16_t> indices) = 0;
    virtual void fill(const Rect& box, Color color) = 0;

    virtual void setBlend(Blend blend) = 0;
    /// Nothing draws plainly again.
    virtual void setShader(const Shader* shader) = 0;

    /// Cuts off all that lies outside the box, within the clips around it.
    virtual void pushClip(const Rect& box) = 0;
    virtual void popClip() = 0;
};
