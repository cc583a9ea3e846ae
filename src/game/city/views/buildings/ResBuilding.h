#pragma once

#include "game/city/Producer.h"
#include "game/city/views/buildings/BuildingBase.h"

class FloatBtn;

/// Shows a producer at work, and the button by which the player collects what it has made.
class ResBuilding : public BuildingBase {
public:
    explicit ResBuilding(std::shared_ptr<Building> building)
        : BuildingBase(std::move(building)), producer_(this->building()) {}

    std::optional<double> getProducedNum() const override { return producer_.getProducedNum(); }
    void setOnFire(bool burns) override;
    void sweep(Vec2 onScreen) override;

protected:
    bool onTouchBegan() override;
    void onNodeEvent(NodeEvent event) override;

private:
    void follow();
    /// Collects the output, if the harvest button shows.
    void harvest();
    void showButton();
    /// People at work, unless there is nothing to do for them.
    void showHarvesting(bool shown);

    Producer producer_;
    Weak<FloatBtn> button_;
    bool isButtonFull_ = false;
    Weak<Node> harvesting_;
    bool burns_ = false;
};
