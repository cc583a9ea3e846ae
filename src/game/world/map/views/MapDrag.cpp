/*
 * Turns touches into moves, rests and taps of the map. A touch starts as a possible tap and loses
 * that once it strays; dragging then reports each step, and letting go either starts a fling,
 * which glides on frame by frame, or reports rest.
 */
#include "game/world/map/views/MapDrag.h"

#include "base/Clock.h"
#include "core/player/GuideState.h"
#include "engine/Engine.h"
#include "engine/device/Phone.h"
#include "ui/widgets/ScaleNode.h"

namespace {

constexpr float tolerance = 10;  ///< of a tap, and between two fingers that still drag as one

double now() { return engine().clock().steady(); }

}  // namespace

MapDrag::MapDrag() {
    setName("worldMap");
    setSize(engine().screen());
    scaleNode(*this, {.onTouch =
                          [this](const Touch& changed, const std::vector<Touch>& down, float distance) {
                              // The tap is refused after onTouch, because the start of a second
                              // finger has just set tapPoint_ again.
                              if (down.size() < 2 || distance < tolerance) onTouch(changed);
                              if (down.size() > 1) refuseTap();
                          },
                      .smallest = 1,
                      .largest = 1});
}

// Doesn't report rest; that is left to the caller.
bool MapDrag::halt() {
    if (!fling_) return false;
    fling_.reset();
    cancel(flingTimer_);
    return true;
}

void MapDrag::onTouch(const Touch& touch) {
    switch (touch.phase) {
        case TouchPhase::Began:
            if (halt()) rested();
            tapPoint_ = touch.start;
            began_ = now();
            // Stays empty unless the map is dragged, so a touch that moved nothing ends without
            // fling or rest.
            lastMove_.reset();
            return;
        case TouchPhase::Moved:
            if (tapPoint_ && length(touch.point - *tapPoint_) > tolerance) tapPoint_.reset();
            if (!isGuideFinished()) return;  // it has brought the map where the player shall tap
            moved(touch.point - touch.previous);
            lastMove_ = now();
            return;
        case TouchPhase::Ended:
            if (std::exchange(tapPoint_, {})) return tapped(touch.point);
            if (lastMove_) release(touch);
            return;
        case TouchPhase::Cancelled:
            tapPoint_.reset();
            if (lastMove_) rested();
    }
}

void MapDrag::release(const Touch& touch) {
    fling_ = Fling::after({touch.point - touch.start, now() - began_, now() - *lastMove_},
                          engine().screen().width, engine().machine().phone.system());
    if (!fling_) return rested();
    flingTimer_ = every(0, [this] { glide(); });
}

void MapDrag::glide() {
    // Both values are read first, since halt destroys the fling. The last step is still moved
    // before rest is reported.
    const Vec2 way = fling_->step(engine().frameLength());
    const bool isOver = fling_->isOver();
    if (isOver) halt();
    moved(way);
    if (isOver) rested();
}
