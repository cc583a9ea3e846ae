#pragma once

#include "engine/nodes/Node.h"

/// A row of stars around the node's position, one for each level; those of the reached levels are lit. An
/// even number of them stands half a step to the right.
class AchievementStarLevelLayout : public Node {
public:
    AchievementStarLevelLayout(int reached, int all) { setCurNum(reached, all); }

    void setCurNum(int reached, int all);
    /// The distance from one star to the next.
    void setSpace(float space);

private:
    void redraw();

    int reached_ = 0, all_ = 0;
    float space_ = 25;
};
