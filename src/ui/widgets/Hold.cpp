/*
 * Tells taps from holds on a node. Each touch goes to one shared `Hold`, which starts a timer when
 * a finger lands; the timer rearms itself and reports a growing count until the finger lifts,
 * strays or is cancelled. A tap is reported only if the timer has not fired by then.
 */
#include "ui/widgets/Hold.h"

#include "engine/nodes/Node.h"

#include <algorithm>
#include <memory>
#include <optional>

namespace {

constexpr float nextCalls = 0.3f;  // seconds
constexpr int mostCount = 10;
constexpr float tolerance = 20;

/// Follows one finger on a node; of several the last one counts. The node's touch handler owns it.
class Hold {
public:
    Hold(Node& node, std::function<void()> tapped, std::function<void(int)> held, float first)
        : node_(node), tapped_(std::move(tapped)), held_(std::move(held)), first_(first) {}

    void feed(const Touch& touch) {
        if (touch.phase == TouchPhase::Began) {
            finger_ = touch.id;
            calls_ = 0;
            return wait(first_);
        }
        const bool isNear = length(touch.point - touch.start) <= tolerance;
        // Small movements keep the hold alive. Once `finger_` is reset no touch matches it, so a
        // finger that strayed and came back can no longer tap.
        if (touch.id != finger_ || (touch.phase == TouchPhase::Moved && isNear)) return;
        finger_.reset();
        node_.cancel(timer_);
        if (touch.phase == TouchPhase::Ended && isNear && calls_ == 0) tapped_();
    }

private:
    void wait(float seconds) {
        node_.cancel(timer_);
        timer_ = node_.after(seconds, [this] {
            // The next call is armed before `held_` runs, so that a touch which ends the hold
            // during the callback cancels that timer too.
            wait(nextCalls);
            calls_ = std::min(calls_ + 1, mostCount);
            held_(calls_);
        });
    }

    Node& node_;
    std::function<void()> tapped_;
    std::function<void(int)> held_;
    const float first_;
    std::optional<int> finger_;
    int calls_ = 0;
    TimerId timer_ = 0;
};

}  // namespace

void onClick(Node& node, std::function<void()> tapped, std::function<void(int count)> held, float first) {
    node.onTouch(
        [hold = std::make_shared<Hold>(node, std::move(tapped), std::move(held), first)](const Touch& touch) {
            hold->feed(touch);
            return TouchAnswer::Claim;
        });
}
