/*
 * Moves a node along a Bezier curve and turns it after each step to match its direction.
 */
#include "game/stage/views/field/Arc.h"

#include "engine/nodes/Node.h"

#include <cmath>
#include <numbers>

Action flyArc(float seconds, Vec2 start, Vec2 control1, Vec2 control2, Vec2 end) {
    const auto tilt = [last = start](Node& node, float) mutable {
        const Vec2 way = node.position() - std::exchange(last, node.position());
        // Too short a step gives no reliable direction, so the last tilt stays.
        if (length(way) < 0.01f) return;
        const bool isUpright = std::abs(way.x) < 0.001f;
        // The arctangent gives steps of (3, 3) and (-3, -3) the same -45 degrees, hence the
        // mirrored picture for the left.
        node.setRotation(isUpright ? 0 : -std::atan(way.y / way.x) * 180 / std::numbers::pi_v<float>);
    };
    return act::together({act::bezierTo(seconds, control1, control2, end), act::progress(seconds, tilt)});
}
