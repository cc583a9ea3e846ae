/*
 * Does the arithmetic of rectangles and transforms. A transform is the matrix columns (a, b) and
 * (c, d) with the offset (x, y), and nodes' places are chained by multiplying them.
 */
#include "engine/Geometry.h"

#include <algorithm>
#include <cmath>

float length(Vec2 v) { return std::hypot(v.x, v.y); }

Rect Rect::intersection(const Rect& other) const {
    const float left = std::max(x, other.x);
    const float bottom = std::max(y, other.y);
    // Without the clamp, spans 0 to 10 and 20 to 30 would give the width 10 - 20 = -10; with it
    // the result is empty.
    return {left, bottom, std::max(0.0f, std::min(right(), other.right()) - left),
            std::max(0.0f, std::min(top(), other.top()) - bottom)};
}

Rect Rect::unionWith(const Rect& other) const {
    if (isEmpty()) return other;
    if (other.isEmpty()) return *this;
    const float left = std::min(x, other.x);
    const float bottom = std::min(y, other.y);
    return {left, bottom, std::max(right(), other.right()) - left, std::max(top(), other.top()) - bottom};
}

Transform operator*(const Transform& outer, const Transform& inner) {
    const Vec2 origin = outer({inner.x, inner.y});
    return {outer.a * inner.a + outer.c * inner.b,
            outer.b * inner.a + outer.d * inner.b,
            outer.a * inner.c + outer.c * inner.d,
            outer.b * inner.c + outer.d * inner.d,
            origin.x,
            origin.y};
}

Transform Transform::inverse() const {
    const float area = a * d - b * c;
    // The second test catches an area so small that its reciprocal overflows, and one that isn't a
    // number.
    if (area == 0 || !std::isfinite(1 / area)) return {0, 0, 0, 0, 0, 0};
    const float k = 1 / area;
    return {d * k, -b * k, -c * k, a * k, (c * y - d * x) * k, (b * x - a * y) * k};
}

// Negative steps move the corner, not the size: a = -1 and width 10 put the left edge 10 before
// the origin, and the width stays 10.
Rect Transform::box(const Rect& rect) const {
    const Vec2 origin = (*this)(rect.origin());
    const float overX = a * rect.width, upX = c * rect.height;
    const float overY = b * rect.width, upY = d * rect.height;
    return {origin.x + std::min(0.0f, overX) + std::min(0.0f, upX),
            origin.y + std::min(0.0f, overY) + std::min(0.0f, upY), std::abs(overX) + std::abs(upX),
            std::abs(overY) + std::abs(upY)};
}
