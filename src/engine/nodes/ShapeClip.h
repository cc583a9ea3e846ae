#pragma once

#include "engine/nodes/Node.h"

/// Shows its content only inside a shape, or only outside it: round portraits, gauges, holes in a dimmed
/// screen. Shapes don't work inside each other; rectangles do, see `clip`.
class ShapeClip : public Node {
public:
    enum class Show { Inside, Outside };

    /// Every point of the shapes counts, however transparent.
    static constexpr float wholeBoxes = -1;

    /// Points more opaque than the threshold (0 to 1) belong to the shape.
    explicit ShapeClip(Show show = Show::Inside, float threshold = 0) : show_(show), threshold_(threshold) {}

    /// Sprites, nine-slices, circles or texts added here make the shape together. They can move and act.
    Node& shape();

protected:
    void beforeDrawing(Canvas& canvas) override;
    void afterDrawing(Canvas& canvas) override;

private:
    Weak<Node> shape_;
    Show show_;
    float threshold_;
};
