/*
 * Turns the touches of two fingers into small steps of zoom. Pinch hears each touch, keeps the
 * fingers that are down and starts a timer, whose measure compares their distance with the last
 * one that counted. zoomTo then changes scale and position together, unless the limits or checkPos
 * refuse.
 */
#include "ui/widgets/ScaleNode.h"

#include "engine/Engine.h"
#include "engine/nodes/Node.h"

#include <cmath>
#include <memory>
#include <optional>

namespace {

/// A smaller change is the trembling of a hand.
constexpr float leastChange = 10;

class Pinch {
public:
    Pinch(Node& node, ScaleNodeOptions options) : node_(node), options_(std::move(options)) {}

    void hear(const Touch& changed, std::vector<Touch> down) {
        if (options_.hasSecondFinger && options_.hasSecondFinger()) down.push_back(restingBeside(changed));
        // Each new finger starts a new gesture with its own centre and distance.
        if (changed.phase == TouchPhase::Began) distance_ = 0, centre_.reset(), anchor_.reset();
        if (options_.onTouch) options_.onTouch(changed, down, distance_);
        const bool isOver = changed.phase == TouchPhase::Ended || changed.phase == TouchPhase::Cancelled;
        // The exchange leaves 0 behind, so that a later touch can start the timer again.
        if (isOver || down.size() < 2) return node_.cancel(std::exchange(measuring_, 0));
        if (!centre_) centre_ = (down[0].point + down[1].point) * 0.5f;
        down_ = std::move(down);
        // Once a frame, when each finger has moved.
        if (!measuring_) measuring_ = node_.every(0, [this] { measure(); });
    }

private:
    static Touch restingBeside(const Touch& touch) {
        const Vec2 middle = engine().screen().at(anchor::centre);
        Touch second = touch;
        second.point = {middle.x / 2, middle.y};
        second.previous = second.point - Vec2{touch.point.x - touch.previous.x, 0};
        return second;
    }

    void measure() {
        const float distance = length(down_[0].point - down_[1].point);
        const float change = distance - distance_;
        // A small change is not stored, so slow movement adds up: from 200, the distances 204 and
        // 208 do nothing, and 212 zooms.
        if (distance_ != 0 && std::abs(change) <= leastChange) return;
        if (std::exchange(distance_, distance) != 0)
            zoomTo(node_.scale().x * (change > 0 ? 1 + options_.step : 1 - options_.step));
    }

    void zoomTo(float scale) {
        // A step beyond a limit is dropped whole, not shortened to reach it.
        if (scale < options_.smallest || scale > options_.largest) return;
        if (!anchor_) anchor_ = node_.fromScreen(*centre_);
        const Vec2 own = node_.size().at(node_.anchor());
        // Keeps the point between the fingers in place. If it lies 100 right of the node's own
        // anchor, going from scale 1 to 1.02 moves the node 2 to the left.
        const Vec2 position = node_.position() - (*anchor_ - own) * (scale - node_.scale().x);
        if (options_.checkPos && !options_.checkPos(scale, position)) return;
        node_.setScale(scale);
        node_.setPosition(position);
        if (options_.zoomed) options_.zoomed();
    }

    Node& node_;
    ScaleNodeOptions options_;
    std::vector<Touch> down_;
    std::optional<Vec2> centre_;  ///< of the fingers, on the screen
    std::optional<Vec2> anchor_;  ///< the same in the node
    float distance_ = 0;
    TimerId measuring_ = 0;
};

}  // namespace

void scaleNode(Node& node, ScaleNodeOptions options) {
    // The copies of the handler share one Pinch and thus one gesture.
    node.onTouches([pinch = std::make_shared<Pinch>(node, std::move(options))](
                       const Touch& changed, const std::vector<Touch>& down) {
        pinch->hear(changed, down);
        return TouchAnswer::Claim;
    });
}
