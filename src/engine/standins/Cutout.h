#pragma once

#include "engine/standins/Sketch.h"

#include <functional>
#include <utility>
#include <vector>

/// Coloured parts that share one dark edge, as if cut out of paper. Lengths are shares of its size.
class Cutout {
public:
    /// Places are turned into pixels by the function.
    Cutout(float size, std::function<Vec2(Vec2)> place) : size_(size), place_(std::move(place)) {}
    /// From (0, 0) at the top left of a square to (1, 1).
    explicit Cutout(const Rect& square);

    void ball(Vec2 centre, float radius, Color color);
    void line(Vec2 from, Vec2 to, float width, Color color);
    void area(const std::vector<Vec2>& corners, Color color);
    /// Draws the parts added so far; later ones get an edge of their own.
    void draw(Sketch& sketch);

private:
    float size_;
    std::function<Vec2(Vec2)> place_;
    std::vector<std::pair<Shape, Color>> parts_;
};
