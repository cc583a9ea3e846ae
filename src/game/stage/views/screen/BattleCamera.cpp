/*
 * Moves the map by setting or animating the position of its container. Each movement but the shake
 * is first held within the map's bounds by `checkMoveAble`. Moves and shakes run under separate
 * tags, which is how the camera tells what is under way. `arrived_` holds the callback of the
 * current move until it arrives or is replaced.
 */
#include "game/stage/views/screen/BattleCamera.h"

#include "base/Clock.h"
#include "core/DebugSwitches.h"
#include "engine/Engine.h"
#include "game/hero/ConfigManager.h"
#include "game/stage/views/screen/BattleMapView.h"

#include <algorithm>

namespace {

constexpr int moveTag = 2, shakeTag = 4;
constexpr Vec2 offset{float(ConfigManager::getOriginalOffset().x),
                      float(ConfigManager::getOriginalOffset().y)};

}  // namespace

BattleCamera::BattleCamera(Node& container)
    : container_(container), random_(static_cast<std::uint64_t>(engine().clock().now() * 1000)) {
    container_.setPosition(offset);
}

// The container may lie between `least` and `offset`. Leaving the offset aside, a map of 1500 on a
// screen of 1000 can go from -500 to 0.
Vec2 BattleCamera::checkMoveAble(Vec2 place) const {
    const Vec2 map = Vec2{BattleMapComCfg::width, BattleMapComCfg::height} * container_.scale();
    const Vec2 least = engine().screen().at(anchor::rightTop) - map - offset;
    // On a screen that is larger than the map the bounds cross, and the lower one holds.
    return {std::max(std::min(place.x, offset.x), least.x), std::max(std::min(place.y, offset.y), least.y)};
}

bool BattleCamera::isBusy() const { return container_.isActing(moveTag) || container_.isActing(shakeTag); }

void BattleCamera::drag(Vec2 way) {
    if (!isBusy()) container_.setPosition(checkMoveAble(container_.position() + way));
}

void BattleCamera::moveScreen(Vec2 point, float speed, std::function<void()> done) {
    if ((*gDebug)["open"]) return done ? done() : void();
    // Must come before the position is read, or the target would start from the middle of a swing.
    stopShakeScreen();
    // The map moves against the view: to centre a point on the right, the container goes left.
    const Vec2 way = engine().screen().at(anchor::centre) - point;
    const Vec2 target = checkMoveAble(container_.position() + way);
    // The time is that of the full way, even if the bounds shorten it: 800 points at speed 400
    // take two seconds.
    const Action move = speed > 0 ? act::moveTo(length(way) / speed, target) : act::place(target);
    const auto arrive = [this] {
        // Emptied before the call, so that the callback can start a move with a callback of its
        // own.
        if (const auto arrived = std::exchange(arrived_, {})) arrived();
    };
    const auto replaced = std::exchange(arrived_, std::move(done));
    container_.run(act::sequence({move, act::call(arrive)}), moveTag);
    if (replaced) replaced();  // last, for it may well send the camera on
}

void BattleCamera::battleLookAt(Vec2 point, float pace, std::function<void()> done) {
    moveScreen(point, pace > 0 ? length(point - container_.position()) / pace : 0, std::move(done));
}

void BattleCamera::shakeScreen() {
    constexpr int swings = 5;
    constexpr float halfSwing = 0.03f;
    if (isBusy()) return;
    beforeShake_ = container_.position();
    // The draw scales the offset by about -1 to 1: 75 gives half of it, 50 no swing at all.
    const Vec2 way = offset * (float(random_.upTo(100) - 50) / 50);
    const Action swing = act::sequence({act::moveBy(halfSwing, way), act::moveBy(halfSwing, way * -1)});
    container_.run(act::sequence({act::repeat(swings, swing), act::place(beforeShake_)}), shakeTag);
}

void BattleCamera::stopShakeScreen() {
    if (!container_.isActing(shakeTag)) return;
    container_.stop(shakeTag);
    // A shake cut short may be off its place, so the place from before it is restored.
    container_.setPosition(beforeShake_);
}
