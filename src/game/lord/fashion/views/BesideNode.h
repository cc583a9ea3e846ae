#pragma once

#include "engine/Engine.h"
#include "engine/nodes/Node.h"

#include <algorithm>

/// The place of a panel that hangs beside the middle of a node; without the node, near the middle of the
/// screen. A narrow screen pushes it to the left.
inline Vec2 besideNode(const Weak<Node>& node, Vec2 shift, float width) {
    const Size screen = engine().screen();
    const Vec2 middle = node ? node->toScreen(node->size().at(anchor::centre)) : screen.at(anchor::centre);
    return {std::min(middle.x + shift.x, screen.width - width), middle.y + shift.y};
}
