/*
 * Turns lines, boxes, frames and discs into filled outlines when they are added, and draws the
 * stored outlines in that order, so later shapes cover earlier ones.
 */
#include "engine/nodes/Shapes.h"

#include "engine/drawing/Canvas.h"

#include <algorithm>
#include <cmath>
#include <numbers>

void Shapes::line(Vec2 from, Vec2 to, Color color, float width) {
    const Vec2 way = to - from;
    const float distance = length(way);
    if (distance == 0) return;
    // Half the width, at right angles to the way: from (0, 0) to (10, 0) with width 2 this is (0,
    // 1). A length of zero would divide by zero here.
    const Vec2 side = Vec2{-way.y, way.x} * (width / 2 / distance);
    polygons_.push_back({{from - side, to - side, to + side, from + side}, color});
}

void Shapes::box(const Rect& box, Color color) {
    polygons_.push_back(
        {{box.origin(), {box.right(), box.y}, {box.right(), box.top()}, {box.x, box.top()}}, color});
}

void Shapes::frame(const Rect& outer, Color color, float width) {
    const float height = outer.height - 2 * width;
    box({outer.x, outer.y, outer.width, width}, color);
    box({outer.x, outer.top() - width, outer.width, width}, color);
    // The sides leave out the corners, which a translucent colour would otherwise darken twice.
    box({outer.x, outer.y + width, width, height}, color);
    box({outer.right() - width, outer.y + width, width, height}, color);
}

void Shapes::disc(Vec2 centre, float radius, Color color) {
    // Radius 5 gives 16 corners, 50 gives 50 and 500 gives 128.
    const int corners = std::clamp(static_cast<int>(radius), 16, 128);
    std::vector<Vec2> outline;
    for (int i = 0; i < corners; ++i) {
        const float angle = 2 * std::numbers::pi_v<float> * i / corners;
        outline.push_back(centre + Vec2{std::cos(angle), std::sin(angle)} * radius);
    }
    polygons_.push_back({std::move(outline), color});
}

void Shapes::draw(Canvas& canvas) {
    for (const Polygon& polygon : polygons_) canvas.polygon(polygon.outline, polygon.color);
}
