#pragma once

#include "base/Signal.h"
#include "engine/nodes/Node.h"
#include "game/campaign/tower/TowerRecords.h"

class Layout;
class StandingFigure;

/// One floor on the tower's path: its boss on a base, with the floor's number and how it was cleared.
class DungeonMonster : public Node {
public:
    /// `floor` is one of the run's `dnf_info`.
    DungeonMonster(const TowerRun& run, int floor);

    const int lv;
    Signal<> clicked;

    /// The boss moves, and the button of the floor's videos shows.
    void playAction();
    void stopPlaying();

private:
    void showClear(const TowerFloor& entry);
    void showVideo(bool shown);

    Layout& page_;
    StandingFigure& boss_;
    const bool hasVideo_;
};
