#pragma once

#include <cstdint>

/// Lengths are points of the design screen: origin at the bottom left, y upwards.
struct Vec2 {
    float x = 0;
    float y = 0;

    friend constexpr Vec2 operator+(Vec2 a, Vec2 b) { return {a.x + b.x, a.y + b.y}; }
    friend constexpr Vec2 operator-(Vec2 a, Vec2 b) { return {a.x - b.x, a.y - b.y}; }
    friend constexpr Vec2 operator*(Vec2 a, float k) { return {a.x * k, a.y * k}; }
    friend constexpr Vec2 operator*(Vec2 a, Vec2 b) { return {a.x * b.x, a.y * b.y}; }
    friend constexpr bool operator==(Vec2 a, Vec2 b) = default;
    Vec2& operator+=(Vec2 other) { return *this = *this + other; }
    Vec2& operator-=(Vec2 other) { return *this = *this - other; }
};

float length(Vec2 v);

struct Size {
    float width = 0;
    float height = 0;

    friend constexpr bool operator==(Size a, Size b) = default;
    constexpr Vec2 at(Vec2 share) const { return {width * share.x, height * share.y}; }
};

/// The usual anchors, as shares of a size.
namespace anchor {
inline constexpr Vec2 leftTop{0, 1}, top{0.5f, 1}, rightTop{1, 1};
inline constexpr Vec2 left{0, 0.5f}, centre{0.5f, 0.5f}, right{1, 0.5f};
inline constexpr Vec2 leftBottom{0, 0}, bottom{0.5f, 0}, rightBottom{1, 0};
}  // namespace anchor

struct Rect {
    float x = 0;
    float y = 0;
    float width = 0;
    float height = 0;

    constexpr float right() const { return x + width; }
    constexpr float top() const { return y + height; }
    constexpr Vec2 origin() const { return {x, y}; }
    constexpr Size size() const { return {width, height}; }
    constexpr Vec2 centre() const { return {x + width / 2, y + height / 2}; }
    constexpr bool isEmpty() const { return width <= 0 || height <= 0; }
    constexpr bool contains(Vec2 p) const { return p.x >= x && p.x <= right() && p.y >= y && p.y <= top(); }
    friend constexpr bool operator==(const Rect& a, const Rect& b) = default;

    Rect intersection(const Rect& other) const;
    /// The smallest rectangle around both; an empty one doesn't count.
    Rect unionWith(const Rect& other) const;
};

/// Where a node's own space lies in another one: turned, scaled and moved.
struct Transform {
    float a = 1, b = 0, c = 0, d = 1, x = 0, y = 0;

    constexpr Vec2 operator()(Vec2 p) const { return {a * p.x + c * p.y + x, b * p.x + d * p.y + y}; }
    /// First the right one, then the left one.
    friend Transform operator*(const Transform& outer, const Transform& inner);
    /// A transform that squeezes everything to a line or a point has no way back: all becomes (0, 0).
    Transform inverse() const;
    /// The upright box around a transformed rectangle.
    Rect box(const Rect& rect) const;
};

struct Color {
    std::uint8_t r = 255;
    std::uint8_t g = 255;
    std::uint8_t b = 255;
    std::uint8_t a = 255;

    friend constexpr bool operator==(Color, Color) = default;
};
