#pragma once

#include "engine/nodes/Node.h"

class Bar;

struct TransitionBarOptions {
    float share = 0;  ///< from 0 to 1
};

/// The bar of the loading screens, with a figure that runs along it.
class TransitionBar : public Node {
public:
    explicit TransitionBar(const TransitionBarOptions& options = {});

    void setShare(float share);
    float share() const;

private:
    Bar* bar_;
    Node* knob_;
    Node* runner_;
};
