/*
 * Converts positions drawn for the old screen into shares of the real one, and helps to turn
 * points and to centre rows.
 */
#include "ui/widgets/Positions.h"

#include "core/LorwickConfig.h"
#include "engine/Engine.h"
#include "engine/nodes/Node.h"

#include <cmath>
#include <numbers>

Vec2 getAdaptPosition(Vec2 designed) {
    return engine().screen().at({designed.x / FIXED_SCREEN_WIDTH, designed.y / FIXED_SCREEN_HEIGHT});
}

void setNodePosition(Node& node, Vec2 designed) { node.setPosition(getAdaptPosition(designed)); }

Vec2 rotate(Vec2 point, float degrees) {
    // Negated because a positive angle turns counterclockwise when y points up: (0, 1) turned by
    // 90 becomes (1, 0).
    const float angle = -degrees * std::numbers::pi_v<float> / 180;
    return {point.x * std::cos(angle) - point.y * std::sin(angle),
            point.x * std::sin(angle) + point.y * std::cos(angle)};
}

float getIndexPos(float width, float gap, int count, int index) {
    // Three elements 80 wide with a gap of 10 lie at -90, 0 and 90.
    return (index - (count + 1) / 2.0f) * (width + gap);
}
