#pragma once

#include "base/Signal.h"
#include "engine/nodes/Node.h"

class Layout;
class WorldBossMapView;
class WorldBossRankView;

/// What lies over the map of a world boss: small map, clock, the big boss's health, rankings and buttons.
class WorldBossHud : public Node {
public:
    WorldBossHud();

    WorldBossMapView& mapView() const { return *mapView_; }
    Signal<> quit;

private:
    void bindButtons();
    void showBonus();
    void showBigBoss();

    Layout& page_;
    WorldBossMapView* mapView_;
};
