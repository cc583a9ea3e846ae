#pragma once

#include "engine/nodes/Node.h"

#include <string>

class BuildingBase;
class ColdTimeBar;
class WorkBtn;

/// Shows what takes its time at a building: the count-down, the button for guild help or the free finish, and
/// the scaffolding of a construction. There is one bar, and a construction comes before a job.
class BuildingWork {
public:
    explicit BuildingWork(BuildingBase& owner) : owner_(owner) {}

    /// Follows a work that has begun, changed or ended. From then on its timer keeps bar and button current.
    void refresh();
    /// Presses the button, and returns false if none stands.
    bool pressButton();

private:
    struct CountDown {
        std::string timer_id, icon;
        float iconScale = 0;
        bool operator==(const CountDown&) const = default;
    };

    CountDown wantedCountDown() const;
    void showBar(const CountDown& countDown);
    void showButton();

    BuildingBase& owner_;
    CountDown shown_;
    Weak<ColdTimeBar> bar_;
    Weak<WorkBtn> button_;
    Weak<Node> scaffolding_;
};
