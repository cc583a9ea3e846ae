#pragma once

#include "engine/Geometry.h"
#include "engine/drawing/Image.h"

#include <functional>
#include <vector>

/// The box without a border of this width.
constexpr Rect inset(const Rect& box, float by) {
    return {box.x + by, box.y + by, box.width - 2 * by, box.height - 2 * by};
}

/// An area with smooth edges. Lengths are pixels from the top left of the image, y downwards.
struct Shape {
    /// How far a point lies outside, below 0 inside.
    std::function<float(Vec2)> distance;
    Rect bounds;

    Shape grown(float by) const;
    Shape moved(Vec2 by) const;
    /// Its outline, half of it inside.
    Shape outline(float width) const;
    friend Shape operator+(Shape a, Shape b);  ///< both
    friend Shape operator-(Shape a, Shape b);  ///< the first without the second
    friend Shape operator&(Shape a, Shape b);  ///< where both are
};

namespace shape {

Shape box(const Rect& box, float radius = 0);
Shape circle(Vec2 centre, float radius);
Shape ellipse(Vec2 centre, Vec2 radii);
/// With round ends.
Shape line(Vec2 from, Vec2 to, float width);
Shape polygon(std::vector<Vec2> corners);
/// The rhombus that touches the middle of each side.
Shape diamond(const Rect& box);

}  // namespace shape

/// The color at each point.
struct Paint {
    std::function<Color(Vec2)> at;

    Paint(Color color) : at([color](Vec2) { return color; }) {}
    Paint(std::function<Color(Vec2)> at) : at(std::move(at)) {}
    static Paint vertical(float top, Color topColor, float bottom, Color bottomColor);
    /// From the middle of a circle to its edge.
    static Paint radial(Vec2 centre, float radius, Color inner, Color outer);
};

Color mix(Color a, Color b, float share);
inline Color lighter(Color color, float share) { return mix(color, {255, 255, 255, color.a}, share); }
inline Color darker(Color color, float share) { return mix(color, {0, 0, 0, color.a}, share); }
inline Color faded(Color color, float share) {
    color.a = std::uint8_t(color.a * share);
    return color;
}

/// Draws smooth shapes over what the image holds.
class Sketch {
public:
    explicit Sketch(Image& image) : image_(image) {}

    /// A softness of several pixels makes shadows and glows.
    void fill(const Shape& shape, const Paint& paint, float softness = 1);
    /// Covers the whole image. The color is worked out every few pixels only and blended between them.
    void cover(const std::function<Color(Vec2)>& at, int step);
    /// Light from above on the upper edge, shade on the lower one.
    void bevel(const Shape& shape, float width, float strength);
    struct Shift {
        int x, y;
    };
    /// Paints where another image of the same size is opaque.
    void stamp(const Image& mask, const Paint& paint, Shift shift = {0, 0});
    /// Draws another image, as large as fits into the box.
    void picture(const Image& source, const Rect& box);
    /// One pixel of the image, which the colour covers by this share.
    void blend(int x, int y, Color color, float share);

private:
    Image& image_;
};
