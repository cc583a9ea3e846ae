#pragma once

#include "engine/nodes/Node.h"
#include "game/activity/ActivityRecords.h"

#include <functional>

class Layout;

/// Shows how far a reward is, around its middle: a button to take it, the time until then, or a tick.
class WelfareButton : public Node {
public:
    explicit WelfareButton(std::function<void()> claim);

    /// `seconds` is how long a waiting one still takes. `isRunning`: they pass by now.
    void show(WelfareState state, double seconds, bool isRunning = true);

private:
    Layout* parts_;
    WelfareState state_{};
};
