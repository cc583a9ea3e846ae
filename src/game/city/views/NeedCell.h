#pragma once

#include "engine/nodes/Node.h"
#include "game/city/construction/UpgradeNeeds.h"

/// Shows one need of an upgrade or a construction, with the button that leads to what is missing.
class NeedCell : public Node {
public:
    /// Closes the screen that holds the cell, and then calls `next`.
    using Leave = std::function<void(std::function<void()> next)>;

    NeedCell(UpgradeNeed need, WorkKind work, Size size, const Leave& leave);

    const UpgradeNeed& need() const { return need_; }

    /// Blinks a red outline around the cell, unless one blinks there already.
    void flash();
    void stopFlashing();
    bool isFlashing() const { return bool(outline_); }

private:
    UpgradeNeed need_;
    Weak<Node> outline_;
};
