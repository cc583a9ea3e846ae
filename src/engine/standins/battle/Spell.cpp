/*
 * Turns shapes given in shares of the picture's width into pixels on the board's sketch. The
 * constructor fixes the scale and the middle, and `pixel` applies them to places. The simple
 * shapes `glow`, `line`, `ring`, `area` and `drop` do the drawing; `ball`, `star`, `flame` and
 * `bolt` are built from them, and `mote` picks among all these by the element's kind. Shapes that
 * would come out too small to see are mostly dropped at the start of a method, so callers may let
 * sizes shrink to 0.
 */
#include "engine/standins/battle/Spell.h"

#include "engine/standins/Scenery.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace {

/// Thinner things than this share of a pixel are left out.
constexpr float finest = 0.3f;

// A quarter turn that keeps the length: right becomes down, as y points downwards.
Vec2 sideOf(Vec2 direction) { return {-direction.y, direction.x}; }

}  // namespace

// The half puts the time in the middle of its frame: four poses give 0.125, 0.375, 0.625 and
// 0.875. So no frame falls on 0 or 1, where `swell` would leave it empty.
Spell::Spell(Board& board, Vec2 ground)
    : element(elementOf(board.wanted)),
      time((float(board.wanted.pose) + 0.5f) / float(board.wanted.poses)),
      board_(board),
      middle_(board.box.centre()),
      unit_(board.box.width) {
    if (!board.wanted.has("team")) return;
    const float margin = 0.095f * board.box.width;  // some 28 points in a picture as wide as a team
    // The scale must shrink before the ground is measured with it. In a picture 300 wide the
    // margin is 28.5 and the unit 243, and `ground` lands 28.5 to the left of the centre and 28.5
    // below it.
    unit_ -= 2 * margin;
    middle_ += Vec2{-margin, margin} - ground * unit_;
}

float Spell::luck(int particle, int aspect) { return float(scatter(particle + 7, aspect + 3) & 1023) / 1023; }

// The particles are spread evenly over the loop, and the remainder brings them round: at a time of
// 0.9, the second of five is at 1.1, which becomes 0.1. `particle` may be larger than `particles`.
float Spell::ageOf(int particle, int particles) const {
    return std::fmod(time + float(particle) / float(particles), 1.0f);
}

// Turns run clockwise in the picture: 0 is right, 0.25 is down.
Vec2 Spell::around(float turns) {
    const float angle = turns * 2 * std::numbers::pi_v<float>;
    return {std::cos(angle), std::sin(angle)};
}

// It is 1 from 0.22 to 0.55. Ages below 0 or above 1 give 0, which effects with delayed parts rely
// on.
float Spell::swell(float age) { return std::clamp(std::min(age / 0.22f, (1 - age) / 0.45f), 0.0f, 1.0f); }

void Spell::glow(Vec2 centre, Vec2 radii, Color color) {
    const Vec2 middle = pixel(centre), reach = radii * unit_;
    if (reach.y < finest) return;
    const Image& image = board_.image;
    // The loops are held within the image, so a glow may reach over its edge.
    for (int y = std::max(0, int(middle.y - reach.y)); y < image.height && float(y) < middle.y + reach.y; ++y)
        for (int x = std::max(0, int(middle.x - reach.x)); x < image.width && float(x) < middle.x + reach.x;
             ++x) {
            const float dx = (float(x) + 0.5f - middle.x) / reach.x,
                        dy = (float(y) + 0.5f - middle.y) / reach.y;
            // Squaring makes the rim soft: the strength is 1 in the middle, 0.5625 halfway out and
            // 0 at the edge.
            if (const float near = 1 - dx * dx - dy * dy; near > 0)
                board_.sketch.blend(x, y, color, near * near);
        }
}

void Spell::ball(Vec2 centre, float radius, Color color) { line(centre, centre, 2 * radius, color); }

void Spell::line(Vec2 from, Vec2 to, float width, Color color) {
    if (width * unit_ > finest) board_.sketch.fill(shape::line(pixel(from), pixel(to), width * unit_), color);
}

void Spell::ring(Vec2 centre, Vec2 radii, float width, Color color) {
    if (std::min(width, radii.y) * unit_ > finest)
        board_.sketch.fill(shape::ellipse(pixel(centre), radii * unit_).outline(width * unit_), color);
}

// The corners are the method's own copy, so they are turned into pixels in place.
void Spell::area(std::vector<Vec2> corners, Color color) {
    for (Vec2& corner : corners) corner = pixel(corner);
    board_.sketch.fill(shape::polygon(std::move(corners)), color);
}

void Spell::drop(Vec2 centre, float radius, Vec2 point, Color color) {
    const Vec2 from = pixel(centre), way = pixel(point) - from;
    const float thick = radius * unit_, square = way.x * way.x + way.y * way.y;
    // A point that lies on the centre gives no direction, and `share` would divide by 0.
    if (thick < finest || square <= 0) return;
    // The distance to the nearest place on the axis, less the radius there. That radius is full at
    // the centre, 0.625 of it halfway and 0 at the point, so the sides bulge a little. The values
    // are captured by copy, as the shape carries this function with it.
    const auto distance = [=](Vec2 p) {
        p -= from;
        const float share = std::clamp((p.x * way.x + p.y * way.y) / square, 0.0f, 1.0f);
        p -= way * share;
        return std::sqrt(p.x * p.x + p.y * p.y) - thick * (1 - share) * (1 + 0.5f * share);
    };
    // The radius is nowhere larger than `thick`, so the bounds of a line of that thickness hold
    // the whole drop.
    board_.sketch.fill({distance, shape::line(from, from + way, 2 * thick).bounds}, color);
}

void Spell::star(Vec2 centre, float radius, Color color) {
    for (float turns = 0; turns < 1; turns += 0.25f)
        drop(centre, radius * 0.2f, centre + around(turns) * radius, color);
}

void Spell::flame(Vec2 foot, float radius, Vec2 point) {
    // Three drops of the same form, each smaller one over the last, share their foot, so the light
    // core sits low in the flame.
    drop(foot, radius, point, faded(element.deep, 0.9f));
    drop(foot, radius * 0.76f, foot + (point - foot) * 0.76f, element.bright);
    drop(foot, radius * 0.44f, foot + (point - foot) * 0.44f, element.core);
}

void Spell::bolt(Vec2 from, Vec2 to, float width, int seed) {
    constexpr int pieces = 6;
    const Vec2 way = to - from;
    const auto bend = [&](int at) {
        // Both ends stay on `from` and `to`. The joints between them go to alternate sides, by
        // 0.03 to 0.13 of the bolt's length.
        const float aside = at % pieces == 0 ? 0 : (at % 2 ? 0.1f : -0.1f) * (0.3f + luck(seed, at));
        return from + way * (float(at) / pieces) + sideOf(way) * aside;
    };
    // The whole wide bolt is drawn before the thin one, or its later pieces would cover the core
    // at the joints.
    for (const auto& [share, color] : {std::pair{2.4f, faded(element.deep, 0.7f)}, {1.0f, element.core}})
        for (int at = 0; at < pieces; ++at) line(bend(at), bend(at + 1), width * share, color);
}

void Spell::mote(Vec2 centre, float size, Vec2 direction) {
    if (size * unit_ < 1) return;
    // `ahead` carries the size, so `direction` should have a length of 1; a longer one would
    // stretch the mote.
    const Vec2 ahead = direction * size, aside = sideOf(ahead);
    switch (element.kind) {
        case Element::Fire:
        case Element::Water:
        case Element::Blood:
            return flame(centre, size * 0.62f, centre - ahead * 2);
        case Element::Ice:
        case Element::Leaf:
            area({centre + ahead * 1.4f, centre + aside * 0.6f, centre - ahead * 1.2f, centre - aside * 0.6f},
                 element.deep);
            // The lighter face is narrower on one side, 0.15 against 0.48, so the dark one shows
            // there like a facet.
            return area(
                {centre + ahead * 1.25f, centre + aside * 0.15f, centre - ahead, centre - aside * 0.48f},
                mix(element.bright, element.core, 0.4f));
        case Element::Thunder:
            // The frame is the seed, so the sparks change their zigzag from frame to frame.
            return bolt(centre - ahead * 1.6f, centre + ahead * 1.6f, size * 0.24f, board_.wanted.pose);
        case Element::Poison:
        case Element::Dark: {
            const bool isDark = element.kind == Element::Dark;
            // The two colours change places: darkness has a bright rim around a deep middle,
            // poison the reverse.
            ball(centre, size * 0.8f, isDark ? element.bright : element.deep);
            ball(centre, size * 0.62f, isDark ? element.deep : element.bright);
            return ball(centre - Vec2{size, size} * 0.22f, size * 0.18f, element.core);
        }
        case Element::Holy:
            glow(centre, Vec2{size, size} * 1.3f, element.deep);
            return star(centre, size * 1.4f, element.core);
        case Element::Soil:
            area({centre + ahead * 0.9f, centre + aside * 0.8f + ahead * 0.2f,
                  centre + aside * 0.5f - ahead * 0.7f, centre - ahead * 0.8f - aside * 0.4f,
                  centre - aside * 0.8f + ahead * 0.2f},
                 element.deep);
            return area({centre + ahead * 0.7f, centre + aside * 0.3f, centre - ahead * 0.6f - aside * 0.3f,
                         centre - aside * 0.62f + ahead * 0.15f},
                        element.bright);
        case Element::Steel:
            drop(centre, size * 0.34f, centre - ahead * 2.4f, element.deep);
            return drop(centre, size * 0.22f, centre - ahead * 1.8f, element.core);
    }
}

void Spell::sign(Vec2 centre, float side) {
    const Vec2 corner = pixel(centre - Vec2{side, side} * 0.5f);
    if (board_.hasSign()) board_.drawSign({corner.x, corner.y, side * unit_, side * unit_}, element.bright);
}
