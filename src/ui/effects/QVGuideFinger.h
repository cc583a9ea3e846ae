#pragma once

#include "engine/nodes/Node.h"

/// Shows how something is dragged: a finger slides from one hole in a half-dark screen to another, over and
/// over, until the hint is removed. The player drags through the holes.
class QVGuideFinger : public Node {
public:
    QVGuideFinger(const Rect& from, const Rect& to);

    /// Restarts the finger's movement.
    void replay();
    Vec2 from() const { return from_; }
    Vec2 to() const { return to_; }

private:
    Vec2 from_, to_;
    Node* finger_;
};
