#include "game/core/Positions.h"

#include "engine/Engine.h"
#include "engine/Node.h"

Vec2 getAdaptPosition(Vec2 designed) {
    constexpr Size fixedScreen{960, 640};
    return engine().screen().at({designed.x / fixedScreen.width, designed.y / fixedScreen.height});
}

void setNodePosition(Node& node, Vec2 designed) { node.setPosition(getAdaptPosition(designed)); }
