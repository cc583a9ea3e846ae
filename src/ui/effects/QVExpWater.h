#pragma once

#include "engine/nodes/Node.h"

class Bar;

/// A vessel that fills with water, whose surface ripples.
class QVExpWater : public Node {
public:
    /// `rate` is how full it is, from 0 to 1.
    explicit QVExpWater(float rate);
    void setRate(float rate);

private:
    Bar* water_;
    Node* ripple_;
};
