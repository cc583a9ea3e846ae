#pragma once

#include "engine/nodes/Node.h"

class Label;

/// Frames a second and the phone's memory figures, while the developers' switch of the settings is on.
class FpsReadOut : public Node {
public:
    FpsReadOut();

private:
    void countFrame(float seconds);
    void showMemory();

    Label& rate_;
    Label& memory_;
    int frames_ = 0;
    float elapsed_ = 0;
};
