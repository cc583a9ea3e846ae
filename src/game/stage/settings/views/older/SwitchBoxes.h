#pragma once

#include <functional>
#include <vector>

class Node;

/// A check box with its label, as the battle's settings screens show them.
struct SwitchBox {
    const char* label;  ///< a text key, and the name of the box
    bool isOn;
    std::function<void(bool on)> changed;
};

/// Fills an area row by row from its top left. A box that starts on calls `changed` at once, as a tap would.
void addSwitchBoxes(Node& area, int columns, const std::vector<SwitchBox>& boxes);
