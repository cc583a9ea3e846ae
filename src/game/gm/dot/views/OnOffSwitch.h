#pragma once

#include "engine/nodes/Shapes.h"

#include <functional>

class Label;

/// A small switch that says "ON" or "OFF". A tap flips it.
class OnOffSwitch : public Node {
public:
    OnOffSwitch(bool isOn, std::function<void(bool on)> flipped);

private:
    void show();

    bool isOn_;
    std::function<void(bool on)> flipped_;
    Shapes* light_;
    Label* text_;
};
