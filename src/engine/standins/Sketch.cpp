/*
 * Paints shapes into an image. A shape is a function that gives the distance from a point to its
 * edge, negative inside, plus a box round it; operators wrap these functions and must keep the box
 * large enough, because fill skips what lies outside. A Paint gives the colour at a point. fill,
 * stamp and picture clip to the image and leave the mixing to blend, while cover writes opaque
 * pixels directly.
 */
#include "engine/standins/Sketch.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace {

constexpr float farAway = 1e6f;

float dot(Vec2 a, Vec2 b) { return a.x * b.x + a.y * b.y; }

/// Several times faster than `std::hypot`, which minds sizes that no picture has.
float lengthOf(Vec2 v) { return std::sqrt(dot(v, v)); }

float distanceToLine(Vec2 p, Vec2 from, Vec2 to) {
    const Vec2 way = to - from;
    const float square = dot(way, way);
    // Past the ends the nearest point is the end itself: from (0, 0) to (10, 0), point (13, 4) has
    // share 1 and distance 5. A line of no length counts as a point, which avoids dividing by 0.
    const float share = square > 0 ? std::clamp(dot(p - from, way) / square, 0.0f, 1.0f) : 0;
    return lengthOf(p - from - way * share);
}

// Rounds to the nearest whole number, and clamps first because converting a float beyond the
// type's range is undefined.
std::uint8_t byte(float value) { return std::uint8_t(std::clamp(value + 0.5f, 0.0f, 255.0f)); }

/// The mean colour of a square of the image. Clear pixels, and those beyond the edge, add no colour.
Color averageAround(const Image& image, Vec2 centre, float side) {
    const Vec2 low = centre - Vec2{side, side} * 0.5f, high = low + Vec2{side, side};
    float sums[3] = {}, opacity = 0;
    for (int y = std::max(0, int(low.y)); y < image.height && y < high.y; ++y)
        for (int x = std::max(0, int(low.x)); x < image.width && x < high.x; ++x) {
            const std::uint8_t* pixel = image.at(x, y);
            // Opacity times the covered area: a square from x 0.25 to 2.75 takes 0.75, 1 and 0.75
            // of the pixels 0 to 2.
            const float weight = pixel[3] * (std::min(high.x, x + 1.0f) - std::max(low.x, float(x))) *
                                 (std::min(high.y, y + 1.0f) - std::max(low.y, float(y)));
            for (int part = 0; part < 3; ++part) sums[part] += pixel[part] * weight;
            opacity += weight;
        }
    // Below, opacity is divided by the whole square, so a square that hangs over the edge comes
    // out partly clear.
    if (opacity <= 0) return {0, 0, 0, 0};
    return {byte(sums[0] / opacity), byte(sums[1] / opacity), byte(sums[2] / opacity),
            byte(opacity / (side * side))};
}

}  // namespace

// The box must widen along with the edge, or fill would cut the new rim off.
Shape Shape::grown(float by) const {
    return {[d = distance, by](Vec2 p) { return d(p) - by; }, inset(bounds, -by)};
}

Shape Shape::moved(Vec2 by) const {
    return {[d = distance, by](Vec2 p) { return d(p - by); },
            {bounds.x + by.x, bounds.y + by.y, bounds.width, bounds.height}};
}

Shape Shape::outline(float width) const {
    return {[d = distance, half = width / 2](Vec2 p) { return std::abs(d(p)) - half; },
            inset(bounds, -width / 2)};
}

Shape operator+(Shape a, Shape b) {
    const Rect bounds = a.bounds.unionWith(b.bounds);
    return {[a = std::move(a.distance), b = std::move(b.distance)](Vec2 p) { return std::min(a(p), b(p)); },
            bounds};
}

// Turned inside out, b keeps what lies outside it. Growing the result grows a but shrinks the
// hole, so an ink rim follows the cut as well. The box of a still fits, since nothing is added.
Shape operator-(Shape a, Shape b) {
    const Rect bounds = a.bounds;
    return {[a = std::move(a.distance), b = std::move(b.distance)](Vec2 p) { return std::max(a(p), -b(p)); },
            bounds};
}

Shape operator&(Shape a, Shape b) {
    const Rect bounds = a.bounds.intersection(b.bounds);
    return {[a = std::move(a.distance), b = std::move(b.distance)](Vec2 p) { return std::max(a(p), b(p)); },
            bounds};
}

namespace shape {

Shape box(const Rect& box, float radius) {
    const Vec2 half = Vec2{box.width, box.height} * 0.5f;
    // A box of 40 by 10 takes at most radius 5; more would make inner negative.
    radius = std::min({radius, half.x, half.y});
    return {[centre = box.centre(), inner = half - Vec2{radius, radius}, radius](Vec2 p) {
                const float x = std::abs(p.x - centre.x) - inner.x;
                const float y = std::abs(p.y - centre.y) - inner.y;
                const float outside = lengthOf({std::max(x, 0.0f), std::max(y, 0.0f)});
                // The first term counts outside the inner box, the second inside it, where the
                // nearest side decides: the middle of a sharp 20 by 10 box gives -5.
                return outside + std::min(std::max(x, y), 0.0f) - radius;
            },
            box};
}

Shape circle(Vec2 centre, float radius) { return ellipse(centre, {radius, radius}); }

Shape ellipse(Vec2 centre, Vec2 radii) {
    return {[centre, radii](Vec2 p) {
                const Vec2 q = p - centre;
                const Vec2 share{q.x / radii.x, q.y / radii.y};
                const float length = lengthOf(share);
                if (length < 1e-3f) return -std::min(radii.x, radii.y);
                // Exact on the edge, which is where it shows.
                const float slope = lengthOf({share.x / radii.x, share.y / radii.y}) / length;
                // How far the scaled length is from 1, over how fast it changes there. Radii (20,
                // 10) and q (22, 0) give 0.1 / 0.05 = 2.
                return (length - 1) / slope;
            },
            {centre.x - radii.x, centre.y - radii.y, 2 * radii.x, 2 * radii.y}};
}

Shape line(Vec2 from, Vec2 to, float width) {
    const Rect bounds{std::min(from.x, to.x), std::min(from.y, to.y), std::abs(to.x - from.x),
                      std::abs(to.y - from.y)};
    return {[=](Vec2 p) { return distanceToLine(p, from, to) - width / 2; }, inset(bounds, -width / 2)};
}

Shape polygon(std::vector<Vec2> corners) {
    Vec2 low{farAway, farAway};
    Vec2 high{-farAway, -farAway};
    for (const Vec2 corner : corners) {
        low = {std::min(low.x, corner.x), std::min(low.y, corner.y)};
        high = {std::max(high.x, corner.x), std::max(high.y, corner.y)};
    }
    return {[corners = std::move(corners)](Vec2 p) {
                float distance = farAway;
                bool inside = false;
                // last trails i by one and starts at the final corner, so the polygon closes
                // itself.
                for (std::size_t i = 0, last = corners.size() - 1; i < corners.size(); last = i++) {
                    const Vec2 a = corners[i];
                    const Vec2 b = corners[last];
                    distance = std::min(distance, distanceToLine(p, a, b));
                    // Counts the edges that a ray to the right crosses; an odd count means inside.
                    // The first test also rules out level edges, which would divide by 0.
                    if ((a.y > p.y) != (b.y > p.y) && p.x < (b.x - a.x) * (p.y - a.y) / (b.y - a.y) + a.x)
                        inside = !inside;
                }
                return inside ? -distance : distance;
            },
            {low.x, low.y, high.x - low.x, high.y - low.y}};
}

Shape diamond(const Rect& box) {
    const Vec2 c = box.centre();
    return polygon({{c.x, box.y}, {box.right(), c.y}, {c.x, box.top()}, {box.x, c.y}});
}

}  // namespace shape

Color mix(Color a, Color b, float share) {
    const auto between = [share](std::uint8_t from, std::uint8_t to) {
        return byte(from + (to - from) * share);
    };
    return {between(a.r, b.r), between(a.g, b.g), between(a.b, b.b), between(a.a, b.a)};
}

// The two heights must differ; points beyond them keep the end colours.
Paint Paint::vertical(float top, Color topColor, float bottom, Color bottomColor) {
    return Paint([=](Vec2 p) {
        return mix(topColor, bottomColor, std::clamp((p.y - top) / (bottom - top), 0.0f, 1.0f));
    });
}

Paint Paint::radial(Vec2 centre, float radius, Color inner, Color outer) {
    return Paint([=](Vec2 p) { return mix(inner, outer, std::min(lengthOf(p - centre) / radius, 1.0f)); });
}

void Sketch::fill(const Shape& shape, const Paint& paint, float softness) {
    const Rect area = inset(shape.bounds, -softness);
    const int right = std::min(image_.width, int(std::ceil(area.right())));
    const int bottom = std::min(image_.height, int(std::ceil(area.top())));
    for (int y = std::max(0, int(area.y)); y < bottom; ++y)
        for (int x = std::max(0, int(area.x)); x < right; ++x) {
            const Vec2 p{x + 0.5f, y + 0.5f};
            // The edge itself gets 0.5, and the share falls from 1 to 0 across softness pixels,
            // which must be above 0. With softness 10, a point 3 inside gets 0.8, smoothed to
            // 0.896.
            const float share = std::clamp(0.5f - shape.distance(p) / softness, 0.0f, 1.0f);
            if (share > 0) blend(x, y, paint.at(p), softness > 1 ? share * share * (3 - 2 * share) : share);
        }
}

void Sketch::cover(const std::function<Color(Vec2)>& at, int step) {
    // The extra samples give the last pixel a right and a lower neighbour: width 10 and step 4
    // sample at 0, 4, 8 and 12.
    const int columns = image_.width / step + 2, rows = image_.height / step + 2;
    std::vector<Color> grid;
    for (int row = 0; row < rows; ++row)
        for (int column = 0; column < columns; ++column)
            grid.push_back(at({float(column * step), float(row * step)}));

    const int whole = step * step;
    for (int y = 0; y < image_.height; ++y) {
        const int v = y % step;
        const Color* upper = &grid[std::size_t(y / step) * std::size_t(columns)];
        const Color* lower = upper + columns;
        std::uint8_t* pixel = image_.at(0, y);
        for (int x = 0; x < image_.width; ++x, pixel += 4) {
            const int u = x % step;
            const Color *a = upper + x / step, *b = lower + x / step;
            const auto blend = [&](std::uint8_t Color::*part) {
                // The whole-number weights add up to step * step, so a single division at the end
                // is enough. With step 4 and u 1, the left sample counts 3 and the right 1.
                const int above = a[0].*part * (step - u) + a[1].*part * u;
                const int below = b[0].*part * (step - u) + b[1].*part * u;
                return std::uint8_t((above * (step - v) + below * v) / whole);
            };
            pixel[0] = blend(&Color::r), pixel[1] = blend(&Color::g), pixel[2] = blend(&Color::b);
            pixel[3] = 255;
        }
    }
}

void Sketch::bevel(const Shape& shape, float width, float strength) {
    const auto light = [&shape, width, strength](Vec2 p) {
        const float depth = -shape.distance(p);
        // The change of distance over one pixel downwards: negative at upper edges, which turn
        // white, positive at lower ones, which turn black, and 0 at upright sides, which stay as
        // they are.
        const float slope = shape.distance({p.x, p.y + 0.5f}) - shape.distance({p.x, p.y - 0.5f});
        const float share = -slope * strength * std::clamp(1 - depth / width, 0.0f, 1.0f);
        const std::uint8_t shade = share > 0 ? 255 : 0;
        return Color{shade, shade, shade, byte(std::abs(share) * 255)};
    };
    fill(shape, Paint(light));
}

void Sketch::stamp(const Image& mask, const Paint& paint, Shift shift) {
    // The mask must be at least as large as the image. The limits keep both indices inside: a
    // shift of -3 reads mask columns 3 to width - 1.
    for (int y = std::max(0, shift.y); y < image_.height + std::min(0, shift.y); ++y)
        for (int x = std::max(0, shift.x); x < image_.width + std::min(0, shift.x); ++x)
            if (const auto opacity = mask.at(x - shift.x, y - shift.y)[3])
                blend(x, y, paint.at({x + 0.5f, y + 0.5f}), opacity / 255.0f);
}

void Sketch::picture(const Image& source, const Rect& box) {
    if (!source || box.isEmpty()) return;
    // The larger ratio keeps the proportions and fits the whole source: 100 by 50 in a 50 by 50
    // box has step 2 and fills 50 by 25 in the middle. The rest samples beyond the source, comes
    // out clear and changes nothing.
    const float step = std::max(source.width / box.width, source.height / box.height);
    const Vec2 middle{source.width / 2.0f, source.height / 2.0f};
    const int right = std::min(image_.width, int(std::ceil(box.right())));
    const int bottom = std::min(image_.height, int(std::ceil(box.top())));
    for (int y = std::max(0, int(box.y)); y < bottom; ++y)
        for (int x = std::max(0, int(box.x)); x < right; ++x) {
            const Vec2 at = middle + (Vec2{x + 0.5f, y + 0.5f} - box.centre()) * step;
            blend(x, y, averageAround(source, at, std::max(step, 1.0f)), 1);
        }
}

void Sketch::blend(int x, int y, Color color, float share) {
    std::uint8_t* pixel = image_.at(x, y);
    if (share >= 1 && color.a == 255) {
        std::copy_n(&color.r, 4, pixel);
        return;
    }
    const float above = color.a / 255.0f * share;
    // The colour stored in a clear pixel must not tint the result, so the new colour replaces it.
    if (pixel[3] == 0) {
        color.a = byte(above * 255);
        if (color.a > 0) std::copy_n(&color.r, 4, pixel);
        return;
    }
    // What still shows of the old pixel. With 0.5 over an opacity of 0.5, below is 0.25 and whole
    // 0.75, so the new colour takes two thirds.
    const float below = pixel[3] / 255.0f * (1 - above);
    const float whole = above + below;
    if (whole <= 0) return;
    const float part = above / whole;
    pixel[0] = byte(pixel[0] + (color.r - pixel[0]) * part);
    pixel[1] = byte(pixel[1] + (color.g - pixel[1]) * part);
    pixel[2] = byte(pixel[2] + (color.b - pixel[2]) * part);
    pixel[3] = byte(whole * 255);
}
