#pragma once

#include "game/building/BuildingBase.h"

class FloatBtn;

/// Produces a resource. What it has made since the last harvest is counted here for the player's eyes; the
/// server knows what it really pays.
class ResBuilding : public BuildingBase {
public:
    using BuildingBase::BuildingBase;

    void harvest() override;
    std::optional<double> getProducedNum() const override { return produced_; }
    void setOnFire(bool burns) override;
    void sweep(Vec2 onScreen) override;

protected:
    bool onTouchBegan() override;
    void onNodeEvent(NodeEvent event) override;

private:
    Data effect() const;
    double speed() const;
    double limit() const;
    void produce();
    void showButton();
    /// People at work, unless there is nothing to do for them.
    void showHarvesting(bool shown);

    double produced_ = 0;
    double lastTick_ = 0;  ///< on the server's clock
    Weak<FloatBtn> button_;
    bool isButtonFull_ = false;
    Weak<Node> harvesting_;
    bool burns_ = false;
};
