#pragma once

#include "base/Signal.h"
#include "engine/nodes/Node.h"

/// Where the panel with the present tasks stands beside the left bar. It slides in and out there.
class QuickTasks : public Node {
public:
    /// When tasks and city have come, and the panel isn't there yet.
    void createQuickLeadTask();
    void removeQuickLeadTask();
    /// New players get the panel anew, so that its arrow points again, unless they have slid it away.
    void checkQuickLeadTaskGuide();
    /// Out, or the other way than before. During the guide it stays out.
    void showTaskQuickGuide(bool out);
    bool isOut() const { return isOut_; }
    Signal<> slid;

private:
    Weak<Node> panel_;
    bool isOut_ = false;
};
