#pragma once

#include "engine/nodes/Node.h"

/// A small arrow that bobs in the direction in which it points. The node stands at its tip.
class QVGuideArrow : public Node {
public:
    explicit QVGuideArrow(Vec2 direction = {0, -1});
};
