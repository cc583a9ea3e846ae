#pragma once

#include "base/Random.h"
#include "engine/nodes/Node.h"

/// A figure that praises the shop now and then, in a speech bubble.
class Shopkeeper : public Node {
public:
    explicit Shopkeeper(Size size = {40, 60});

private:
    void speak();

    Random random_;
    Weak<Node> bubble_;
};
