#pragma once

#include "base/Signal.h"
#include "engine/nodes/Sprite.h"
#include "game/formation/FigureSheets.h"

/// A hero or soldier of the battle who stands on the sprite's position. It holds the sheet that it shows.
class StandingFigure : public Sprite {
public:
    /// `facing` is "back" or "front", `color` the side's, which only soldiers wear.
    StandingFigure(std::string facing, std::string color);

    /// Shows nothing until the sheet has arrived, and nothing at all for an empty id.
    void show(const std::string& id);
    bool isLoading() const { return isLoading_; }
    Signal<> arrived;

private:
    void onNodeEvent(NodeEvent event) override;
    void play(const std::string& sheet);

    std::string facing_, color_, id_;
    FigureSheets::Hold sheet_;
    bool isLoading_ = false;
};
