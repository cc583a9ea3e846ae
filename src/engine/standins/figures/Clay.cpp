/*
 * Gathers balls, limbs and plates and turns them into shaded, outlined pixels. A part is projected
 * as soon as it is added, from the joint's units to dots half a pixel wide, so the role and the
 * joint must be right by then. Nothing reaches the image until `drawOn`, which sorts the parts and
 * paints them line by line. In each `Line` the dot nearest to the eye wins, and `blendRow` then
 * makes one row of pixels out of two such lines. Depth grows towards the eye throughout.
 */
#include "engine/standins/figures/Clay.h"

#include "engine/standins/Palette.h"
#include "engine/standins/Sketch.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <variant>

namespace {

constexpr float degree = std::numbers::pi_v<float> / 180;
constexpr float eyeLevel = 22 * degree;  // above the ground
constexpr int dotsInPixel = 2;           // each way
// Points left, up and towards the eye, since y runs downwards. Its length is nearly 1, so its
// product with a unit normal is the cosine of the angle between them.
constexpr Vec3 toTheSun{-0.42f, -0.66f, 0.62f};

float dot(Vec3 a, Vec3 b) { return a.x * b.x + a.y * b.y + a.z * b.z; }
Vec3 cross(Vec3 a, Vec3 b) { return {a.y * b.z - a.z * b.y, a.z * b.x - a.x * b.z, a.x * b.y - a.y * b.x}; }

/// Turns the first axis towards the second.
void rotate(Vec3& first, Vec3& second, float degrees) {
    const float cosine = std::cos(degrees * degree), sine = std::sin(degrees * degree);
    const Vec3 old = first;
    // The second axis needs the old first one, hence the copy. Both must be of one length and at
    // right angles, or the model would be skewed.
    first = old * cosine + second * sine;
    second = second * cosine - old * sine;
}

Color shaded(const Stuff& stuff, Vec3 normal) {
    if (stuff.finish == Stuff::Finish::Flat) return stuff.color;
    const float sun = std::max(0.0f, dot(normal, toTheSun));
    const bool isMetal = stuff.finish == Stuff::Finish::Metal;
    const float light = isMetal ? 0.55f + 0.55f * sun : 0.66f + 0.52f * sun;
    // Only metal that almost faces the sun gleams: a product of 0.86 adds nothing, one of 1 adds
    // about 90 to each colour, which is then capped at 255.
    const float gleam = isMetal ? std::max(0.0f, sun - 0.86f) * 640 : 0;
    const auto lit = [&](std::uint8_t part) { return std::uint8_t(std::min(255.0f, part * light + gleam)); };
    return {lit(stuff.color.r), lit(stuff.color.g), lit(stuff.color.b)};
}

/// The stuff of parts that only hide. Dots without opacity don't show.
constexpr Stuff nothing{{0, 0, 0, 0}, Stuff::Finish::Flat};

// A part that only hides must keep its outline transparent too, or ink would be drawn around the
// hole.
Color outlineOf(const Stuff& stuff) {
    return stuff.color.a == 0 ? stuff.color : mix(stuff.color, palette::ink, 0.86f);
}

struct Dot {
    float depth = -1e9f;
    Color color{0, 0, 0, 0};
};

/// One row of dots across the image.
struct Line {
    struct Span {
        int from, to;
    };

    // From `width` to 0 is an empty range, which the first span replaces. `clear` resets just the
    // dots within it, not the whole row.
    explicit Line(int width) : dots(std::size_t(width)), touched{width, 0} {}

    Span between(float left, float right) {
        const Span span{std::max(0, int(left)), std::min(int(dots.size()), int(right) + 1)};
        touched = {std::min(touched.from, span.from), std::max(touched.to, span.to)};
        return span;
    }
    void clear() {
        for (int x = touched.from; x < touched.to; ++x) dots[std::size_t(x)] = {};
        touched = {int(dots.size()), 0};
    }

    std::vector<Dot> dots;
    Span touched;
};

/// The lengths of the parts are dots.
struct Limb {
    Vec3 start, way;
    float radius, growth, outline;
    Vec3 away;
    float limit;  ///< of a place's product with `away`, from `start`
    Stuff stuff;
    // This and the next two are worked out from the members above them, so the order of
    // declaration matters.
    Color edge = outlineOf(stuff);
    float widest = radius + std::max(0.0f, growth) + outline;
    float nearest = start.z + std::max(0.0f, way.z) + widest - outline;
};

/// Takes the limb by value, so that the compiler knows that writing a dot leaves it as it is.
void paint(const Limb limb, Line& line, float y) {
    const auto& [start, way, radius, growth, outline, away, limit, stuff, edge, widest, nearest] = limb;
    // A ball has no way, so its share stays 0 and nothing is divided by zero.
    const float square = way.x * way.x + way.y * way.y, perSquare = square > 0.01f ? 1 / square : 0;
    const float down = y - start.y;
    // Of a long, slanted limb only a short piece crosses this row, and a round end is narrower than the rest.
    const bool isLevel = std::abs(way.y) < 1;
    // With a way of (100, 50), a widest of 10 and a row 25 below the start, only shares 0.3 to 0.7
    // can touch the row, so x runs from 30 to 70 before `reach` is added.
    const float first = isLevel ? 0 : way.x * std::clamp((down - widest) / way.y, 0.0f, 1.0f);
    const float last = isLevel ? way.x : way.x * std::clamp((down + widest) / way.y, 0.0f, 1.0f);
    // How far the row lies above or below both ends. At 8 beyond, a limb with a widest of 10
    // reaches only 6 to each side.
    const float beyond = down - std::clamp(down, std::min(0.0f, way.y), std::max(0.0f, way.y));
    const float reach = std::sqrt(std::max(0.0f, widest * widest - beyond * beyond));
    const auto [from, to] =
        line.between(start.x + std::min(first, last) - reach, start.x + std::max(first, last) + reach);
    Dot* const dots = line.dots.data();
    for (int x = from; x < to; ++x) {
        Dot& here = dots[x];
        if (here.depth >= nearest) continue;
        const float across = float(x) + 0.5f - start.x;
        const float share = std::min(std::max((across * way.x + down * way.y) * perSquare, 0.0f), 1.0f);
        const float dx = across - way.x * share, dy = down - way.y * share, apart = dx * dx + dy * dy;
        const float thick = radius + growth * share;
        if (apart > (thick + outline) * (thick + outline)) continue;
        const bool isInside = apart < thick * thick;
        // Inside, this is the height of the round surface over the axis. The outline is put behind
        // the axis instead, so that a part joined to this one covers it, and ink remains where the
        // shape really ends.
        const float bulge = isInside ? std::sqrt(thick * thick - apart) : -outline;
        const float depth = way.z * share + bulge;
        if (start.z + depth <= here.depth || dot({across, down, depth}, away) > limit) continue;
        // Here dx, dy and bulge together are as long as `thick`, so the division gives a unit
        // normal.
        here = {start.z + depth, isInside ? shaded(stuff, Vec3{dx, dy, bulge} * (1 / thick)) : edge};
    }
}

struct Plate {
    Vec3 corner, normal, low, high;
    std::vector<Vec3> sides;  ///< the distance beyond each is its product with (x, y, 1)
    float outline;
    Color edge, face;
};

void paint(const Plate& plate, Line& line, float y) {
    const auto& [corner, normal, low, high, sides, outline, edge, face] = plate;
    const auto [from, to] = line.between(low.x - outline, high.x + outline + 1);
    for (int x = from; x < to; ++x) {
        Dot& here = line.dots[std::size_t(x)];
        if (here.depth >= high.z) continue;
        const Vec3 p{float(x) + 0.5f, y, 1};
        float beyond = -1;
        for (const Vec3 side : sides) beyond = std::max(beyond, dot(side, p));
        if (beyond > outline) continue;
        const float slope = normal.x * (p.x - corner.x) + normal.y * (p.y - corner.y);
        // Solves the plane for z. The outline lies outside the corners, where a steep plate would
        // run far off in depth; the clamp keeps it within the plate's own range.
        const float depth =
            std::clamp(corner.z - slope / normal.z, low.z, high.z) - (beyond > 0 ? outline : 0);
        if (depth > here.depth) here = {depth, beyond > 0 ? edge : face};
    }
}

/// Two lines of dots make a row of pixels.
void blendRow(Sketch& sketch, int y, const Line& upper, const Line& lower, Color flash) {
    const int to = std::max(upper.touched.to, lower.touched.to);
    for (int x = std::min(upper.touched.from, lower.touched.from) / dotsInPixel; x * dotsInPixel < to; ++x) {
        const Dot *above = &upper.dots[std::size_t(x * dotsInPixel)],
                  *below = &lower.dots[std::size_t(x * dotsInPixel)];
        int red = 0, green = 0, blue = 0, covered = 0;
        for (const Dot* each : {above, above + 1, below, below + 1}) {
            red += each->color.r, green += each->color.g, blue += each->color.b;
            covered += each->color.a > 0;
        }
        // Colours are averaged over the covered dots alone, so transparent ones don't darken the
        // edge. Three covered dots of four give their mean at an opacity of 0.75.
        if (covered == 0) continue;
        Color color{std::uint8_t(red / covered), std::uint8_t(green / covered), std::uint8_t(blue / covered)};
        if (flash.a > 0) color = mix(color, {flash.r, flash.g, flash.b}, flash.a / 255.0f);
        sketch.blend(x, y, color, float(covered) / (dotsInPixel * dotsInPixel));
    }
}

}  // namespace

Vec3 swung(float degrees) { return {std::sin(degrees * degree), 0, -std::cos(degrees * degree)}; }

Joint Joint::standing(Vec2 feet, float pixelsInUnit, float heading) {
    const float sine = std::sin(eyeLevel), cosine = std::cos(eyeLevel);
    const Joint facingRight{{feet.x, feet.y, 0}, {1, 0, 0}, {0, -sine, -cosine}, {0, -cosine, sine}};
    Joint joint = facingRight.scaled(pixelsInUnit).turned(heading);
    // At a heading of 0 the true left points away from the eye, so it is flipped; at 180 it
    // already points to the eye. Flipping reverses the winding of plates, which `plate` allows
    // for.
    if (joint.left.z < 0) joint.left = joint.left * -1;
    return joint;
}

// The three axes are of one length, so this one also serves to scale radii.
float Joint::unit() const { return std::sqrt(dot(up, up)); }

Joint Joint::bowed(float degrees) const {
    Joint joint = *this;
    rotate(joint.up, joint.forwards, degrees);
    return joint;
}

Joint Joint::rolled(float degrees) const {
    Joint joint = *this;
    rotate(joint.up, joint.left, degrees);
    return joint;
}

Joint Joint::turned(float degrees) const {
    Joint joint = *this;
    rotate(joint.forwards, joint.left, degrees);
    return joint;
}

struct Clay::Part {
    Rect bounds;
    float nearest;
    std::variant<Limb, Plate> shape;
};

Clay::Clay(float outline) : outline_(outline * dotsInPixel) {}
// Defined here because destroying the vector needs the whole of `Part`, which the header only
// declares.
Clay::~Clay() = default;

void Clay::ball(const Joint& joint, Vec3 centre, float radius, Stuff stuff, std::optional<Slice> slice) {
    limb(joint, {centre, radius}, {centre, radius}, stuff, slice);
}

void Clay::limb(const Joint& joint, End from, End to, Stuff stuff, std::optional<Slice> slice) {
    if (role_ == Role::Absent) return;
    const float unit = joint.unit() * dotsInPixel;
    const Vec3 start = joint(from.centre) * dotsInPixel, way = joint(to.centre) * dotsInPixel - start;
    const float radius = from.radius * unit, growth = to.radius * unit - radius;
    // Must be settled before the stuff becomes `nothing`, which is flat: otherwise the hole would
    // be narrower than the same part when shown, by the width of the outline.
    const float outline = stuff.finish == Stuff::Finish::Flat ? 0 : outline_;
    if (role_ == Role::Hiding) stuff = nothing;
    const Vec3 away = slice ? joint.along(slice->away) : Vec3{};
    // Without a slice `away` is zero, and as 0 is never more than 1, nothing is cut. With one,
    // both sides of the comparison carry the joint's scale, so `away` needn't be a unit vector.
    const float limit = slice ? dot(joint(slice->through) * dotsInPixel - start, away) : 1;
    const Limb limb{start, way, radius, growth, outline, away, limit, stuff};
    const Rect spine{start.x + std::min(0.0f, way.x), start.y + std::min(0.0f, way.y), std::abs(way.x),
                     std::abs(way.y)};
    parts_.push_back({inset(spine, -limb.widest), limb.nearest, limb});
}

void Clay::plate(const Joint& joint, const std::vector<Vec3>& corners, Stuff stuff) {
    if (role_ == Role::Absent) return;
    std::vector<Vec3> placed;
    for (const Vec3 corner : corners) placed.push_back(joint(corner) * dotsInPixel);
    Vec3 normal, low = placed[0], high = low;
    for (std::size_t i = 0; i < placed.size(); ++i) {
        const Vec3 p = placed[i];
        normal = normal + cross(p - placed[0], placed[(i + 1) % placed.size()] - placed[0]);
        low = {std::min(low.x, p.x), std::min(low.y, p.y), std::min(low.z, p.z)};
        high = {std::max(high.x, p.x), std::max(high.y, p.y), std::max(high.z, p.z)};
    }
    // Seen from its edge, a plate has no face to show, and its depth would be divided by almost
    // zero.
    if (std::abs(normal.z) < 0.01f) return;
    // Corners may go round either way. From here on the normal points to the eye, as `paint`
    // needs.
    const float winding = normal.z > 0 ? 1 : -1;
    normal = normal * (winding / std::sqrt(dot(normal, normal)));

    std::vector<Vec3> sides;
    for (std::size_t i = 0; i < placed.size(); ++i) {
        const Vec3 way = placed[(i + 1) % placed.size()] - placed[i];
        // Points out of the plate, at a right angle to the side. For a side from (0, 0) to (10, 0)
        // with the plate below it, the result is (0, -1, 0), and a dot at y = -3 is 3 beyond.
        const Vec3 out = Vec3{way.y, -way.x, 0} * (winding / std::max(0.01f, length({way.x, way.y})));
        sides.push_back({out.x, out.y, -dot(out, placed[i])});
    }
    const float outline = stuff.finish == Stuff::Finish::Flat ? 0 : outline_;
    if (role_ == Role::Hiding) stuff = nothing;
    // A plate has one shade all over. Leaning the normal towards the sun keeps plates that are
    // turned away from it from getting too dark.
    const Color face = shaded(stuff, normal * 0.5f + toTheSun * 0.45f);
    parts_.push_back(
        {inset({low.x, low.y, high.x - low.x, high.y - low.y}, -outline - 1), high.z,
         Plate{placed[0], normal, low, high, std::move(sides), outline, outlineOf(stuff), face}});
}

/// Row by row, which needs no buffer of the image's size, and the nearest part first, so that little of what
/// is hidden gets shaded.
void Clay::drawOn(Image& image, Color flash) const {
    std::vector<const Part*> parts;
    Rect all;
    for (const Part& part : parts_) {
        if (part.bounds.right() < 0 || part.bounds.x > float(image.width * dotsInPixel)) continue;
        // The first part sets the bounds, since a union with the empty `Rect` could drag in the
        // origin. This has to come before the part is added to the list.
        all = parts.empty() ? part.bounds : all.unionWith(part.bounds);
        parts.push_back(&part);
    }
    // A dot is replaced only by a strictly nearer one, so at equal depth the part painted first
    // stays. The stable order leaves that to the part that was added first.
    std::ranges::stable_sort(parts, std::greater(), &Part::nearest);

    Sketch sketch(image);
    Line lines[dotsInPixel] = {Line(image.width * dotsInPixel), Line(image.width * dotsInPixel)};
    const int bottom = std::min(image.height, int(all.top()) / dotsInPixel + 1);
    for (int y = std::max(0, int(all.y) / dotsInPixel); y < bottom; ++y) {
        // Through the middle of the upper dots: row 10 is sampled at 20.5 and then at 21.5.
        float middle = float(y * dotsInPixel) + 0.5f;
        for (Line& line : lines) {
            line.clear();
            for (const Part* part : parts)
                if (part->bounds.y <= middle && middle <= part->bounds.top())
                    std::visit([&](const auto& shape) { paint(shape, line, middle); }, part->shape);
            ++middle;
        }
        blendRow(sketch, y, lines[0], lines[1], flash);
    }
}
