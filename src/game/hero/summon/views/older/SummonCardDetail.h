#pragma once

#include "engine/nodes/Node.h"

/// A large card of the first hero, with a button that removes it. It flies from `from` to the middle of the
/// screen.
class SummonCardDetail : public Node {
public:
    explicit SummonCardDetail(Vec2 from);
};
