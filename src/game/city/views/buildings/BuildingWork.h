#pragma once

#include "engine/nodes/Node.h"

class BuildingBase;
class ColdTimeBar;
class FreeBuildBtn;

/// Shows that a building is being built or raised: scaffolding, the time that is left, and near the end the
/// button that finishes it for free.
class BuildingWork {
public:
    explicit BuildingWork(BuildingBase& owner) : owner_(owner) {}

    /// Each second of the work. False when there is none, or no more.
    bool refresh();
    bool isShown() const { return bool(bar_); }
    /// Finishes the work when it may end for free; otherwise nothing happens, and false comes back.
    bool finishForFree();

private:
    void begin();
    void end();

    BuildingBase& owner_;
    Weak<ColdTimeBar> bar_;
    Weak<FreeBuildBtn> freeBtn_;
    Weak<Node> scaffolding_;
};
