#pragma once

#include "engine/nodes/Node.h"

class CityView;

/// The city burns as long as its wall does.
class CityFire {
public:
    explicit CityFire(CityView& map) : map_(map) {}

    /// As the wall is now. It goes out by itself when its time is over.
    void checkIsFire();

private:
    void playFireEffect();
    void stopFireEffect();

    CityView& map_;
    Weak<Node> fire_;
};

/// Lights the six fires along the wall, and returns the node that holds them.
Node& addWallFires(Node& map);
