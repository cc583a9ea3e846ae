#include "engine/nodes/DoubleTap.h"

#include "engine/nodes/Touches.h"

#include <algorithm>
#include <vector>

static Node* frontAt(Node& scene, Vec2 point) {
    const std::vector<Node*> touched = Touches::touchedAt(scene, point);
    const auto front = std::ranges::find_if(touched, [](Node* node) { return Touches::swallows(*node); });
    return front == touched.end() ? nullptr : *front;
}

/// Of the node and all around it: "Claim" in another row is another button.
static std::string nameOf(const Node* node) {
    if (!node || node->name().empty()) return {};
    std::string whole;
    for (; node; node = node->parent()) whole += node->name() + "/";
    return whole;
}

bool DoubleTap::isNear(Vec2 one, Vec2 other) {
    constexpr float reach = 40;
    return length(one - other) <= reach;
}

void DoubleTap::remember(Node& scene, Vec2 point) {
    Node* met = frontAt(scene, point);
    point_ = point;
    met_ = there_ = met;
    name_ = nameOf(met);
    age_ = 0;
    thereFor_ = newFor;
}

void DoubleTap::pass(Node& scene) {
    if (age_ == watched) return;
    ++age_;
    ++thereFor_;
    look(scene);
}

void DoubleTap::look(Node& scene) {
    Node* front = frontAt(scene, point_);
    if (front == there_.get()) return;
    there_ = front;
    thereFor_ = 0;
}

bool DoubleTap::isMistaken(Node& scene, Vec2 point) {
    if (age_ == watched || !isNear(point, point_)) return false;
    look(scene);
    const Node* there = there_.get();
    const bool isSame = there == met_.get() || (!name_.empty() && nameOf(there) == name_);
    return !isSame && thereFor_ < newFor;
}
