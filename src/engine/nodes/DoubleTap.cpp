/*
 * Tells a mistaken second tap from a meant one by comparing what lies under the finger with what
 * the last tap met. begin() judges a touch, remember() records a completed tap, and pass() ages
 * that record.
 */
#include "engine/nodes/DoubleTap.h"

#include "engine/nodes/Touches.h"

#include <algorithm>

static Node* frontAt(Node& scene, Vec2 point) {
    const std::vector<Node*> touched = Touches::touchedAt(scene, point);
    const auto front = std::ranges::find_if(touched, [](Node* node) { return Touches::swallows(*node); });
    return front == touched.end() ? nullptr : *front;
}

bool DoubleTap::isNear(Vec2 one, Vec2 other) {
    constexpr float reach = 40;
    return length(one - other) <= reach;
}

void DoubleTap::pass(float seconds) {
    age_ += seconds;
    rest_ -= seconds;
}

bool DoubleTap::begin(Node& scene, Vec2 point) {
    if (isNear(point, point_)) return rest_ > 0 || (age_ < quick && !isMet(frontAt(scene, point_)));
    point_ = point;
    // Makes the last tap count as old, so that only a new remember() starts the quick span.
    age_ = quick;
    rest_ = 0;
    return false;
}

void DoubleTap::remember(Node& scene, Vec2 point) {
    point_ = point;
    met_.clear();
    // Stored from the front node up to the root, the order in which isMet() climbs.
    for (Node* node = frontAt(scene, point); node; node = node->parent())
        met_.push_back({*node, node->name()});
    age_ = 0;
}

void DoubleTap::rest() { rest_ = resting; }

bool DoubleTap::isMet(const Node* node) const {
    for (const Met& met : met_) {
        if (!node) return false;
        if (node == met.node.get()) return true;
        if (node->name().empty() || node->name() != met.name) return false;
        node = node->parent();
    }
    // Both chains must end together.
    return !node;
}
