/*
 * Groups a node's event signal, its activities and a layout size that may be unset.
 */
#pragma once

#include "base/Signal.h"
#include "engine/Activity.h"
#include "engine/Node.h"

#include <memory>
#include <optional>
#include <vector>

struct Node::Extras {
    Signal<NodeEvent> events;
    std::vector<std::shared_ptr<Activity>> activities;  ///< with some that are over
    std::optional<Size> layoutSize;
};
