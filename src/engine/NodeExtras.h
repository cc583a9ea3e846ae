#pragma once

#include "base/Signal.h"
#include "engine/Node.h"

#include <optional>

struct Node::Extras {
    Signal<NodeEvent> events;
    std::optional<Size> layoutSize;
};
