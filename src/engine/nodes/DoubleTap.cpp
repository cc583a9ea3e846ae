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

void DoubleTap::remember(Node& scene, Vec2 point) {
    point_ = point;
    there_ = frontAt(scene, point);
    met_.clear();
    for (Node* node = there_.get(); node; node = node->parent()) met_.push_back({*node, node->name()});
    age_ = 0;
    thereFor_ = newFor;
}

void DoubleTap::renew() {
    met_.clear();
    thereFor_ = 0;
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

bool DoubleTap::isMet(const Node* node) const {
    for (const Met& met : met_) {
        if (!node || node == met.node.get()) return node;
        if (node->name().empty() || node->name() != met.name) return false;
        node = node->parent();
    }
    return false;
}

bool DoubleTap::isMistaken(Node& scene, Vec2 point) {
    if (age_ == watched || !isNear(point, point_)) return false;
    look(scene);
    return thereFor_ < newFor && !isMet(there_.get());
}
