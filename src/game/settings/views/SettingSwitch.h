#pragma once

#include "engine/nodes/Node.h"

#include <functional>

class Label;
class QVButton;

/// Off on the left, on on the right. The player flips it by its knob.
class SettingSwitch : public Node {
public:
    SettingSwitch(bool on, std::function<void(bool on)> changed);

private:
    void flip();
    void show();

    bool on_;
    std::function<void(bool on)> changed_;
    QVButton* knob_;
    Label *offLabel_, *onLabel_;
};
