#pragma once

#include "engine/nodes/Node.h"

#include <functional>
#include <utility>

/// For what lies around a window: it takes every touch, and a tap closes the window or the like. In the first
/// moment it does nothing, since the second half of a double tap was meant for what has opened the window.
inline void onTapAround(Node& ground, std::function<void()> tapped) {
    constexpr float doubleTap = 0.5f;
    ground.onTouch([](const Touch&) { return TouchAnswer::Claim; });
    ground.after(doubleTap, [&ground, tapped = std::move(tapped)] { ground.onTap(tapped); });
}
