/*
 * Carries positions from the design screen over to the real one by their share of width and
 * height.
 */
#include "game/core/Positions.h"

#include "engine/Engine.h"
#include "engine/Node.h"
#include "game/core/LorwickConfig.h"

Vec2 getAdaptPosition(Vec2 designed) {
    // On a design screen of 960 x 640, (480, 160) becomes the fractions (0.5, 0.25).
    return engine().screen().at({designed.x / FIXED_SCREEN_WIDTH, designed.y / FIXED_SCREEN_HEIGHT});
}

void setNodePosition(Node& node, Vec2 designed) { node.setPosition(getAdaptPosition(designed)); }
