#pragma once

#include "engine/nodes/Node.h"

#include <functional>

/// Lies over a paused battle and offers to go on or to leave. Leaving reports nothing to the server.
class BattlePauseView : public Node {
public:
    explicit BattlePauseView(std::function<void()> onContinue);
};
