/*
 * Shows a red dot that builds its look on first display, and an arrow that reuses this to point at
 * a target from one side. The arrow sprite bounces inside its node, while flights move and turn
 * the node itself. A flight stops the bounce, travels, and starts the bounce again.
 */
#include "ui/effects/GuideArrow.h"

#include "engine/nodes/Sprite.h"

#include <cmath>
#include <numbers>
#include <utility>

namespace {

constexpr int flightTag = 1, idleTag = 2;

/// Clockwise from straight up.
float angleOf(Vec2 way) {
    // The swapped arguments measure from the upward axis: {1, 0} gives 90 and {0, -1} gives 180.
    return way == Vec2{} ? 0 : std::atan2(way.x, way.y) * 180 / std::numbers::pi_v<float>;
}

}  // namespace

RedDot::RedDot(Size size) {
    setSize(size);
    setVisible(false);
}

void RedDot::showRd(bool show) {
    // Building is put off until the first display, when the object is complete; a call from the
    // constructor would not reach a subclass's `create`.
    if (show && !std::exchange(created_, true)) create();
    setVisible(show);
}

void RedDot::create() {
    auto& dot = make<Sprite>("com_red_dot.png");
    dot.setScale(0.6f);
    dot.setPosition(size().at(anchor::centre));
}

// The base is initialised first, so `options.size` is read before `options` is moved.
GuideArrow::GuideArrow(GuideArrowOptions options) : RedDot(options.size), options_(std::move(options)) {
    setAnchor(anchor::centre);
}

void GuideArrow::create() {
    constexpr float gap = 20;
    const float halfWidth = (options_.target.width + gap) / 2,
                halfHeight = (options_.target.height + gap) / 2;
    struct Side {
        float rotation;
        Vec2 offset;
    };
    // In the order of `From`, which starts at 1. Offsets point upwards because the whole node is
    // then rotated. For a target of 100 by 40, `Right` puts the arrow 60 up, and the turn by 90
    // carries it to the right.
    const Side sides[] = {
        {0, {0, halfHeight}}, {90, {0, halfWidth}}, {180, {0, halfHeight}}, {-90, {3, halfWidth}}};
    const Side& side = sides[int(options_.dir) - 1];

    arrow_ = &make<Sprite>(options_.image);
    rest_ = size().at(anchor::centre) + side.offset;
    arrow_->align(anchor::bottom, rest_);
    setRotation(side.rotation);
    doIdle();
}

void GuideArrow::doIdle() {
    arrow_->run(act::forever(act::sequence({act::moveBy(0.5f, {0, -10}), act::moveBy(0.5f, {0, 10})})),
                idleTag);
}

void GuideArrow::flyTo(Vec2 position) {
    const auto from = std::exchange(target_, position);
    if (!from) return setPosition(position);
    if (arrow_) {
        // The bounce is made of relative moves, so stopping it midway would leave an offset that
        // the next bounce keeps; the reset prevents that.
        arrow_->stop(idleTag);
        arrow_->setPosition(rest_);
    }
    // Unrotated, the arrow points down, hence the added 180: for a flight straight to the right
    // the angle is 90 + 180 = 270.
    run(act::sequence({act::rotateTo(0.2f, angleOf(position - *from) + 180), act::moveTo(0.5f, position),
                       act::rotateTo(0.2f, 0), act::call([this] {
                           // The sprite does not exist until the arrow has first been shown.
                           if (arrow_) doIdle();
                       })}),
        flightTag);
}
