#pragma once

#include "engine/nodes/Node.h"

#include <vector>

/// Lines, frames and discs, drawn in the order of adding.
class Shapes : public Node {
public:
    void line(Vec2 from, Vec2 to, Color color, float width = 1);
    /// The border lies inside the box.
    void frame(const Rect& box, Color color, float width = 1);
    void box(const Rect& box, Color color);
    void disc(Vec2 centre, float radius, Color color);
    void clear() { polygons_.clear(); }

protected:
    void draw(Canvas& canvas) override;

private:
    struct Polygon {
        std::vector<Vec2> outline;
        Color color;
    };
    std::vector<Polygon> polygons_;
};
