#pragma once

#include "engine/nodes/Node.h"

/// Lies over a scene and takes every touch outside one rectangle, so that the tutorial leads the player's
/// finger. At first it leaves no opening.
class GuideMask : public Node {
public:
    GuideMask();

    /// Opens a rectangle, given in screen coordinates from its bottom left corner.
    void open(const Rect& rect);
    const Rect& opening() const { return opening_; }

private:
    void showSides();  ///< for developers

    Rect opening_;
};
