#pragma once

#include "engine/nodes/Node.h"

/// Celebrates that the lord is more powerful than ever before; then it goes.
class LordSwordChangeEft : public Node {
public:
    LordSwordChangeEft(double sword, double change) : sword_(sword), change_(change) {}

protected:
    void onNodeEvent(NodeEvent event) override;

private:
    void showLight();
    void showChange();
    void addRise(Node& group, float left);
    void finish();

    double sword_, change_;
    bool started_ = false;
};
