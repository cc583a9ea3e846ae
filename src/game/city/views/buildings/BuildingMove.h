#pragma once

#include "engine/nodes/Node.h"

class BuildingBase;
class CityView;
class Pedestal;
struct MoveBuild;

/// The player moves a building to another place of its kind, for diamonds: he taps the building, then the
/// place. Meanwhile buildings do nothing else.
class BuildingMove {
public:
    explicit BuildingMove(CityView& map) : map_(map) {}

    void begin();
    void end();
    bool isMoving() const { return isWaiting_ || picked_; }

    void pick(BuildingBase& building);
    void choose(const Pedestal& place);

private:
    void showPrompt(const MoveBuild& banner);
    void moveTo(int slot);

    CityView& map_;
    bool isWaiting_ = false;  ///< for a building
    Weak<BuildingBase> picked_;
    Weak<Node> prompt_;
};
