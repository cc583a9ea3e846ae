#pragma once

#include "engine/nodes/Touch.h"

#include <functional>
#include <limits>

class Node;

struct ScaleNodeOptions {
    /// Hears every touch, with the last distance of two fingers or 0.
    std::function<void(const Touch& changed, const std::vector<Touch>& down, float distance)> onTouch;
    float smallest = 0;
    float largest = std::numeric_limits<float>::max();
    float step = 0.02f;  ///< of the present scale, each time that the fingers have parted or met a little
    /// While it answers true, a second finger rests left of the middle of the screen: so a mouse can pinch.
    std::function<bool()> hasSecondFinger;
    /// Refuses a scale and the position that goes with it.
    std::function<bool(float scale, Vec2 position)> checkPos;
    std::function<void()> zoomed;
};

/// Makes a node zoom about the middle of two fingers. It takes all touches.
void scaleNode(Node& node, ScaleNodeOptions options);
