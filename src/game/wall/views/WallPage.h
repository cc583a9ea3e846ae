#pragma once

#include "base/Words.h"
#include "engine/layout/Layout.h"
#include "game/wall/WallRecords.h"

#include <functional>
#include <memory>
#include <string_view>

class QVSliderBar;

/// The layout of one of the wall's screens, with what they all do to their parts.
class WallPage : public Node {
public:
    /// The layout has a frame called "frame", whose close button calls `close`.
    WallPage(std::string_view file, std::function<void()> close);

    template <class T = Node>
    T& part(std::string_view name) const {
        return layout_->part<T>(name);
    }
    void setText(std::string_view label, const Words& text) const;
    void setNumber(std::string_view label, double number) const;
    /// Shows the value and the bar of a part that includes "cityWallGauge".
    void setGauge(std::string_view gauge, const WallFigure& figure) const;
    /// The click sound follows the action.
    void onButton(std::string_view button, std::function<void()> action) const;

private:
    Layout* layout_;
};

/// "40/800"
Finished textOf(const WallFigure& figure);
/// From 0 to 1; 0 without a limit.
float shareOf(const WallFigure& figure);
void playClick();

/// Adds a slider from 0 to `most` to its place in a layout. `chosen` hears the first count at once.
QVSliderBar& addCountSlider(Node& place, int first, int most, std::function<void(int count)> chosen);
