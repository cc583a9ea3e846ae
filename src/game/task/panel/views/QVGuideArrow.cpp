/*
 * Swings a sprite 10 units towards its tip and back once a second, inside a node whose rotation
 * turns the swing along with the picture: {-1, 0} gives 90 degrees, from down to left.
 */
#include "game/task/panel/views/QVGuideArrow.h"

#include "engine/nodes/Sprite.h"

#include <cmath>
#include <numbers>

QVGuideArrow::QVGuideArrow(Vec2 direction) {
    constexpr float halfPeriod = 0.5f, way = 10;
    auto& arrow = make<Sprite>("guide_dir_arrow.png");
    arrow.setAnchor(anchor::bottom);
    arrow.run(
        act::forever(act::sequence({act::moveBy(halfPeriod, {0, -way}), act::moveBy(halfPeriod, {0, way})})));
    // The picture points down, and nodes turn clockwise.
    setRotation(std::atan2(-direction.x, -direction.y) * 180 / std::numbers::pi_v<float>);
}
