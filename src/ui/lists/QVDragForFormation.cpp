/*
 * Tells a drag from a scroll when a touch begins on a box, and leaves the drag itself to the base
 * class. begin remembers the box in asked_, and decide judges the finger's way at the start and on
 * each move until take picks the object up or reset gives the touch up. Boxes outside LIST_HERO
 * skip that judgement and are taken at once. reset closes every touch: it stops the timer and lets
 * the list scroll again, but it does not end a drag, so drop or giveBack must come before it.
 */
#include "ui/lists/QVDragForFormation.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <utility>

namespace {

constexpr float nearBox = 15, farFromBox = 50;
constexpr float holdTime = 0.3f;

/// Within 55 degrees of straight up.
bool isUpwards(Vec2 way) {
    constexpr float leastAngle = 35;
    // Degrees from the right, with y upwards: (1, 1) gives 45 and passes, (2, 1) gives about 27
    // and fails. Ways that lead down are negative and fail too.
    const float angle = std::atan2(way.y, way.x) * 180 / std::numbers::pi_v<float>;
    return angle >= leastAngle && angle <= 180 - leastAngle;
}

}  // namespace

TouchAnswer QVDragForFormation::onTouchHandler(const Touch& touch) {
    switch (touch.phase) {
        case TouchPhase::Began:
            if (isDragging()) return TouchAnswer::Look;
            begin(touch);
            return asked_ ? TouchAnswer::Claim : TouchAnswer::Look;
        case TouchPhase::Moved:
            if (isDragging()) {
                isClick_ = !move(touch);
                showCovered(touch.point, true);
            } else {
                // Before a drag, any movement rules out a click; during one, move decides by
                // distance.
                isClick_ = false;
                decide(touch.point, false);
            }
            break;
        case TouchPhase::Ended: {
            // Holds the box through the handler's call, whatever happens to asked_.
            const Item asked = asked_;
            if (asked && isClick_)
                tell({.name = EVENT_DRAG::eDragOnClicked,
                      .dragItem = *asked,
                      .dragObj = asked->getDragObj(),
                      .pos = touch.point});
            drop(touch.point);
            reset();
            break;
        }
        case TouchPhase::Cancelled:
            giveBack();
            reset();
            break;
    }
    return TouchAnswer::Claim;
}

void QVDragForFormation::reset() {
    asked_ = nullptr;
    // 0 stands for no timer; decide relies on it to start just one.
    cancel(std::exchange(hold_, 0));
    setSwallows(false);
    showCovered({}, false);
    swallowsTouch(false);
}

void QVDragForFormation::begin(const Touch& touch) {
    reset();
    if (isHindered(touch.point)) return;
    const auto found = std::find_if(items().begin(), items().end(), [&](const Item& item) {
        return item->getDragObj() && item->isHit(touch.point);
    });
    if (found == items().end()) return;
    asked_ = *found;
    // A fixed point: distances count from where the box stood at the start, even if the list then
    // scrolls it along.
    reference_ = asked_->getDragBox()->screenPosition();
    isClick_ = true;
    decide(touch.point, true);
}

void QVDragForFormation::decide(Vec2 point, bool isStart) {
    if (!asked_) return;
    if (asked_->getGroup() != LIST_HERO) return take(point);

    const Vec2 way = point - reference_;
    const float distance = length(way);
    // Measured from reference_: (60, 10) is far and sideways, so the touch is given up, and with
    // asked_ empty later moves do nothing. (5, 20) is beyond 15 and upwards, so the object is
    // taken. (20, 5) lies between the two limits and waits for the timer or the next move.
    if (distance > farFromBox && !isUpwards(way)) return reset();
    if (!isStart && distance > nearBox) {
        if (isUpwards(way)) take(point);
    } else if (hold_ == 0) {
        hold_ = after(holdTime, [this, point] { take(point, true); });
    }
}

void QVDragForFormation::take(Vec2 point, bool longpress) {
    cancel(std::exchange(hold_, 0));
    // The list is stopped before the owner is asked, and stays so until reset, even if the owner
    // refuses.
    setSwallows(true);
    swallowsTouch(true);
    // pickUp gets a reference, so a local copy is passed that a reset during the owner's handler
    // cannot empty.
    if (const Item asked = asked_) pickUp(asked, point, longpress);
}

void QVDragForFormation::showCovered(Vec2 point, bool isOver) {
    const auto boxes = items();
    for (const Item& item : boxes)
        if (item->getGroup() == FMT_BOX) item->covered(isOver && item->isHit(point));
}
