#pragma once

#include "engine/Engine.h"
#include "engine/nodes/Node.h"

/// The place of a panel that hangs beside the middle of a node; without the node, near the middle of the
/// screen.
inline Vec2 besideNode(const Weak<Node>& node, Vec2 shift) {
    return (node ? node->toScreen(node->size().at(anchor::centre)) : engine().screen().at(anchor::centre)) +
           shift;
}
