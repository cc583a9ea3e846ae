#pragma once

#include "engine/nodes/Node.h"

#include <string_view>

class Bar;
class Label;

/// How far a work has come and how long it still takes, over a building.
class ColdTimeBar : public Node {
public:
    explicit ColdTimeBar(std::string_view icon, float iconScale = 0.8f);

    void show(double secondsLeft, double total);

private:
    Bar* bar_;
    Label* time_;
};
