#include "engine/standins/figures/Clay.h"

#include "engine/standins/Palette.h"
#include "engine/standins/Sketch.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace {

constexpr float degree = std::numbers::pi_v<float> / 180;
constexpr float eyeLevel = 22 * degree;  // above the ground
constexpr int dotsInPixel = 2;           // each way
constexpr Vec3 toTheSun{-0.42f, -0.66f, 0.62f};

float dot(Vec3 a, Vec3 b) { return a.x * b.x + a.y * b.y + a.z * b.z; }
Vec3 cross(Vec3 a, Vec3 b) { return {a.y * b.z - a.z * b.y, a.z * b.x - a.x * b.z, a.x * b.y - a.y * b.x}; }

/// Turns the first axis towards the second.
void rotate(Vec3& first, Vec3& second, float degrees) {
    const float cosine = std::cos(degrees * degree), sine = std::sin(degrees * degree);
    const Vec3 old = first;
    first = old * cosine + second * sine;
    second = second * cosine - old * sine;
}

Color shaded(const Stuff& stuff, Vec3 normal) {
    if (stuff.finish == Stuff::Finish::Flat) return stuff.color;
    const float sun = std::max(0.0f, dot(normal, toTheSun));
    const bool isMetal = stuff.finish == Stuff::Finish::Metal;
    const float light = isMetal ? 0.55f + 0.55f * sun : 0.66f + 0.52f * sun;
    const float gleam = isMetal ? std::max(0.0f, sun - 0.86f) * 640 : 0;
    const auto lit = [&](std::uint8_t part) { return std::uint8_t(std::min(255.0f, part * light + gleam)); };
    return {lit(stuff.color.r), lit(stuff.color.g), lit(stuff.color.b)};
}

Color outlineOf(const Stuff& stuff) { return mix(stuff.color, palette::ink, 0.86f); }

}  // namespace

Vec3 swung(float degrees) { return {std::sin(degrees * degree), 0, -std::cos(degrees * degree)}; }

Joint Joint::standing(Vec2 feet, float pixelsInUnit, float heading) {
    const float sine = std::sin(eyeLevel), cosine = std::cos(eyeLevel);
    const Joint facingRight{{feet.x, feet.y, 0}, {1, 0, 0}, {0, -sine, -cosine}, {0, -cosine, sine}};
    Joint joint = facingRight.scaled(pixelsInUnit).turned(heading);
    if (joint.left.z < 0) joint.left = joint.left * -1;
    return joint;
}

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

Clay::Clay(int width, int height, float outline)
    : width_(width * dotsInPixel),
      height_(height * dotsInPixel),
      outline_(outline * dotsInPixel),
      dots_(std::size_t(width_ * height_)),
      rows_{height_, 0},
      columns_{width_, 0} {}

Clay::Span Clay::rowsBetween(float top, float bottom) {
    const Span span{std::max(0, int(top)), std::min(height_, int(bottom) + 2)};
    rows_ = {std::min(rows_.from, span.from), std::max(rows_.to, span.to)};
    return span;
}

Clay::Span Clay::columnsBetween(float left, float right) {
    const Span span{std::max(0, int(left)), std::min(width_, int(right) + 2)};
    columns_ = {std::min(columns_.from, span.from), std::max(columns_.to, span.to)};
    return span;
}

void Clay::ball(const Joint& joint, Vec3 centre, float radius, Stuff stuff, std::optional<Slice> slice) {
    limb(joint, {centre, radius}, {centre, radius}, stuff, slice);
}

void Clay::limb(const Joint& joint, End from, End to, Stuff stuff, std::optional<Slice> slice) {
    const float unit = joint.unit() * dotsInPixel;
    const Vec3 start = joint(from.centre) * dotsInPixel, way = joint(to.centre) * dotsInPixel - start;
    const float radius = from.radius * unit, growth = to.radius * unit - radius;
    const float outline = stuff.finish == Stuff::Finish::Flat ? 0 : outline_;
    const float widest = radius + std::max(0.0f, growth) + outline;
    const float square = way.x * way.x + way.y * way.y, perSquare = square > 0.01f ? 1 / square : 0;
    const Vec3 away = slice ? joint.along(slice->away) : Vec3{};
    const float limit = slice ? dot(joint(slice->through) * dotsInPixel - start, away) : 1;
    const Color edge = outlineOf(stuff);

    const Span rows =
        rowsBetween(start.y + std::min(0.0f, way.y) - widest, start.y + std::max(0.0f, way.y) + widest);
    for (int y = rows.from; y < rows.to; ++y) {
        const float down = float(y) + 0.5f - start.y;
        // Of a long, slanted limb only a short piece crosses this row.
        const bool isLevel = std::abs(way.y) < 1;
        const float first = isLevel ? 0 : way.x * std::clamp((down - widest) / way.y, 0.0f, 1.0f);
        const float last = isLevel ? way.x : way.x * std::clamp((down + widest) / way.y, 0.0f, 1.0f);
        const Span columns = columnsBetween(start.x + std::min(first, last) - widest,
                                            start.x + std::max(first, last) + widest);
        for (int x = columns.from; x < columns.to; ++x) {
            const float across = float(x) + 0.5f - start.x;
            const float share = std::clamp((across * way.x + down * way.y) * perSquare, 0.0f, 1.0f);
            const float dx = across - way.x * share, dy = down - way.y * share, apart = dx * dx + dy * dy;
            const float thick = radius + growth * share;
            if (apart > (thick + outline) * (thick + outline)) continue;
            const bool isInside = apart < thick * thick;
            const float bulge = isInside ? std::sqrt(thick * thick - apart) : -outline;
            const float depth = way.z * share + bulge;
            Dot& here = dotAt(x, y);
            if (start.z + depth <= here.depth || dot({across, down, depth}, away) > limit) continue;
            here = {start.z + depth, isInside ? shaded(stuff, Vec3{dx, dy, bulge} * (1 / thick)) : edge};
        }
    }
}

void Clay::plate(const Joint& joint, const std::vector<Vec3>& corners, Stuff stuff) {
    std::vector<Vec3> placed;
    for (const Vec3 corner : corners) placed.push_back(joint(corner) * dotsInPixel);
    Vec3 normal, low = placed[0], high = low;
    for (std::size_t i = 0; i < placed.size(); ++i) {
        const Vec3 p = placed[i];
        normal = normal + cross(p - placed[0], placed[(i + 1) % placed.size()] - placed[0]);
        low = {std::min(low.x, p.x), std::min(low.y, p.y), std::min(low.z, p.z)};
        high = {std::max(high.x, p.x), std::max(high.y, p.y), std::max(high.z, p.z)};
    }
    if (std::abs(normal.z) < 0.01f) return;
    const float winding = normal.z > 0 ? 1 : -1;
    normal = normal * (winding / std::sqrt(dot(normal, normal)));

    std::vector<Vec3> sides;  // the distance beyond each is its product with (x, y, 1)
    for (std::size_t i = 0; i < placed.size(); ++i) {
        const Vec3 way = placed[(i + 1) % placed.size()] - placed[i];
        const Vec3 out = Vec3{way.y, -way.x, 0} * (winding / std::max(0.01f, length({way.x, way.y})));
        sides.push_back({out.x, out.y, -dot(out, placed[i])});
    }
    const float outline = stuff.finish == Stuff::Finish::Flat ? 0 : outline_;
    const Color edge = outlineOf(stuff), face = shaded(stuff, normal * 0.5f + toTheSun * 0.45f);
    const Span rows = rowsBetween(low.y - outline, high.y + outline);
    const Span columns = columnsBetween(low.x - outline, high.x + outline);
    for (int y = rows.from; y < rows.to; ++y)
        for (int x = columns.from; x < columns.to; ++x) {
            const Vec3 p{float(x) + 0.5f, float(y) + 0.5f, 1};
            float beyond = -1;
            for (const Vec3 side : sides) beyond = std::max(beyond, dot(side, p));
            if (beyond > outline) continue;
            const float slope = normal.x * (p.x - placed[0].x) + normal.y * (p.y - placed[0].y);
            const float depth =
                std::clamp(placed[0].z - slope / normal.z, low.z, high.z) - (beyond > 0 ? outline : 0);
            if (Dot& here = dotAt(x, y); depth > here.depth) here = {depth, beyond > 0 ? edge : face};
        }
}

void Clay::drawOn(Image& image, Color flash) const {
    Sketch sketch(image);
    for (int y = rows_.from / dotsInPixel; y * dotsInPixel < rows_.to; ++y)
        for (int x = columns_.from / dotsInPixel; x * dotsInPixel < columns_.to; ++x) {
            const Dot* first = &dots_[std::size_t((y * width_ + x) * dotsInPixel)];
            int red = 0, green = 0, blue = 0, covered = 0;
            for (const Dot* each : {first, first + 1, first + width_, first + width_ + 1}) {
                red += each->color.r, green += each->color.g, blue += each->color.b;
                covered += each->color.a > 0;
            }
            if (covered == 0) continue;
            Color color{std::uint8_t(red / covered), std::uint8_t(green / covered),
                        std::uint8_t(blue / covered)};
            if (flash.a > 0) color = mix(color, {flash.r, flash.g, flash.b}, flash.a / 255.0f);
            sketch.blend(x, y, color, float(covered) / (dotsInPixel * dotsInPixel));
        }
}
