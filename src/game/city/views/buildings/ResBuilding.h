#pragma once

#include "game/city/harvest/Producer.h"
#include "game/city/views/buildings/BuildingBase.h"

class FloatBtn;

/// Shows a producer at work, and the button by which the player collects what it has made.
class ResBuilding : public BuildingBase {
public:
    explicit ResBuilding(std::shared_ptr<Building> building);

    std::optional<double> getProducedNum() const override { return producer_.getProducedNum(); }
    void setOnFire(bool burns) override;
    void sweep(Vec2 onScreen) override;

protected:
    bool onTouchBegan() override;
    void init() override;

private:
    void follow();
    /// Collects the output, if the harvest button shows.
    void harvest();
    void showButton();

    Producer producer_;
    Weak<FloatBtn> button_;
    bool isButtonFull_ = false;
    BuildingLoop harvesting_;  ///< people at work
    bool burns_ = false;
};
