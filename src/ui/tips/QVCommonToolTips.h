#pragma once

#include "engine/nodes/Node.h"

#include <string>

struct ResourceLandTip {
    std::string flag = "G";  ///< "G", "W", "I", "S" or "R"; any other code shows nothing
    Vec2 place;              ///< the panel stands above it
    int lv = 1;
    double product = 0;  ///< what the land yields
};

/// A panel that shows what a piece of land on the world map yields.
class QVCommonToolTips : public Node {
public:
    explicit QVCommonToolTips(const ResourceLandTip& land);
};
