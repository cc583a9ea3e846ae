#pragma once

#include "engine/Geometry.h"

#include <functional>
#include <memory>

class Node;

struct SkipControlLook {
    int seconds = 0;  ///< from which it counts down; with minutes if there are any
    float fontSize = 0;
    float margin = 0;
    Vec2 fromCorner;
};

/// At the top right: how long the story still takes, and the way past it. `leftOut` tells the seconds
/// that taps have saved.
std::unique_ptr<Node> createSkipControl(const SkipControlLook& look, std::function<double()> leftOut,
                                        std::function<void()> tapped);
