#pragma once

#include "engine/nodes/Node.h"

/// The player's VIP at a glance, and the ways to more time and points.
class VipTabView : public Node {
public:
    VipTabView();
};
