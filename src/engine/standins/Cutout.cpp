/*
 * Collects coloured shapes, scaled to pixels as they are added, then paints them in two passes,
 * all ink edges before any colour, so that parts of one batch cover each other's edges where they
 * overlap.
 */
#include "engine/standins/Cutout.h"

#include "engine/standins/Palette.h"

#include <algorithm>

namespace {

constexpr float widestEdge = 4;  // pixels

}  // namespace

Cutout::Cutout(const Rect& square)
    : Cutout(square.width, [square](Vec2 at) {
          return square.origin() + Vec2{at.x * square.width, at.y * square.height};
      }) {}

void Cutout::ball(Vec2 centre, float radius, Color color) {
    parts_.emplace_back(shape::circle(place_(centre), radius * size_), color);
}

void Cutout::line(Vec2 from, Vec2 to, float width, Color color) {
    parts_.emplace_back(shape::line(place_(from), place_(to), width * size_), color);
}

void Cutout::area(const std::vector<Vec2>& corners, Color color) {
    std::vector<Vec2> placed;
    for (const Vec2 corner : corners) placed.push_back(place_(corner));
    parts_.emplace_back(shape::polygon(std::move(placed)).grown(0.015f * size_), color);
}

void Cutout::draw(Sketch& sketch) {
    // The edge is 2.2% of the size until it reaches the limit: a size of 100 gives 2.2 pixels, 200
    // gives 4 instead of 4.4.
    const float edge = std::min(0.022f * size_, widestEdge);
    for (const auto& [part, color] : parts_) sketch.fill(part.grown(edge), palette::ink);
    for (const auto& [part, color] : parts_) {
        sketch.fill(part, color);
        sketch.bevel(part, 0.05f * size_, 0.3f);
    }
    parts_.clear();
}
