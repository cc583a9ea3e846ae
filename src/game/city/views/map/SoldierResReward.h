#pragma once

#include "engine/nodes/Node.h"

/// A coach that brings what the player gets because his city was taken. A tap on its sign shows it.
class SoldierResReward : public Node {
public:
    SoldierResReward();
};
