#pragma once

#include "engine/Geometry.h"
#include "engine/drawing/Picture.h"

#include <cstdint>
#include <span>

class Shader;

/// `Inside` shows only where something was drawn before, and takes its place: a picture cut to the letters of
/// a text. It is of use in textures that began empty.
enum class Blend { Normal, Additive, Inside };

struct Corner {
    Vec2 at;     ///< in the node's own space
    Vec2 texel;  ///< in the texture, from its top left
    Color color;
};

/// What nodes draw on. Pictures of few textures, one blend and shader that follow each other go out in one
/// call. That call comes at the end of the frame: textures and shaders have to last until then.
class Canvas {
public:
    virtual ~Canvas() = default;

    /// Where the next pictures lie on the screen, and the tint and opacity (0 to 255) that multiply them.
    /// The node tree sets this before it calls `Node::draw`. Blend and shader are plain again from here on.
    virtual void place(const Transform& toScreen, Color tint, float opacity) = 0;
    virtual const Transform& placed() const = 0;
    /// Whether anything drawn in this box can show: what is hidden or cut off needs no preparing.
    virtual bool sees(const Rect& box) const = 0;

    /// The picture stretched over a box of its untrimmed size. A negative width or height mirrors it.
    virtual void picture(const Picture& picture, const Rect& box) = 0;
    /// Triangles of one texture, three indices each: text, nine-slices, rings.
    virtual void triangles(const Texture& texture, std::span<const Corner> corners,
                           std::span<const std::uint16_t> indices) = 0;
    virtual void fill(const Rect& box, Color color) = 0;
    /// A filled shape without dents.
    virtual void polygon(std::span<const Vec2> outline, Color color) = 0;

    virtual void setBlend(Blend blend) = 0;
    /// Nothing draws plainly again.
    virtual void setShader(const Shader* shader) = 0;

    /// Cuts off all that lies outside the box, within the clips around it. Of a turned box the upright box
    /// around it counts.
    virtual void pushClip(const Rect& box) = 0;
    virtual void popClip() = 0;

    /// What is drawn from here on shows nothing but marks a shape: all points more opaque than the threshold
    /// (0 to 1; below 0 every point counts).
    virtual void beginMask(float threshold) = 0;
    /// From here on only what lies inside the shape shows, or only what lies outside it.
    virtual void useMask(bool inside) = 0;
    virtual void endMask() = 0;
};
