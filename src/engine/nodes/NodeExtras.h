/*
 * Holds the event signal, activities, layout size and touch settings behind one pointer in `Node`,
 * so a node without them carries only that pointer.
 */
#pragma once

#include "base/Signal.h"
#include "engine/nodes/Activity.h"
#include "engine/nodes/Node.h"

#include <memory>
#include <optional>
#include <vector>

struct Node::Extras {
    Signal<NodeEvent> events;
    // Weak, so this list alone keeps no activity alive.
    std::vector<std::weak_ptr<Activity>> activities;  ///< some of them are over
    std::optional<Size> layoutSize;

    std::vector<std::shared_ptr<TouchesHandler>> touchHandlers;
    std::function<bool(Vec2 own)> hitTest;  ///< none: the node's box
    bool touchable = true;
    bool swallowsTouches = true;
    bool looksFirst = false;
};
